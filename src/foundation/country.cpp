#include "foundation/country.h"

#include "foundation/text_functions.h"

namespace KRT::KRTUtil {

namespace {

// The EU member states, other countries with the same rules, and territories of both.
constexpr std::string_view EU_COUNTRIES =
    "AT,BE,BG,HR,CY,CZ,DK,EE,FI,FR,DE,GR,HU,IE,IT,LV,LT,LU,MT,NL,PL,PT,RO,SK,SI,ES,SE,GB,IC,GF,PF,GP,MF,MQ,RE,"
    "YT,NC,WF,PM,BL,FO,GL,AX,BQ,AW,SX,CW,IM,JE,GG,AI,BM,IO,VG,KY,FK,GI,MS,PN,SH,GS,TC,IS,LI,NO,AC,TA,SJ,BV";

}  // namespace

bool IsCountryInEU(std::string_view argCountryCode, bool argDefaultReturn) {
    const std::string_view code = argCountryCode.substr(0, argCountryCode.find('-'));
    if (code.empty()) return argDefaultReturn;
    return StringExtensions::IndexOf(EU_COUNTRIES, code, 0, true) >= 0;
}

}  // namespace KRT::KRTUtil
