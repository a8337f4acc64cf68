#include "platform/program/single_instance.h"

#include "platform/files/files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <stdexcept>

namespace engine {

namespace {

constexpr char kNoteSeparator = '\t';  // precedes the note; left out if there is none

std::string OnOneLine(std::string argText) {
    std::ranges::replace_if(
        argText, [](char argLetter) { return argLetter == '\n' || argLetter == kNoteSeparator; }, ' ');
    return argText;
}

}  // namespace

// The claim is a lock on a file, which the system releases when the program ends. Calls are lines that are appended to
// this file.
SingleInstance::SingleInstance(const std::string& argFolder)
    : path(files::Join(argFolder, "running")), isFirst(Claim()) {}

SingleInstance::~SingleInstance() {
    if (file >= 0) close(file);
}

bool SingleInstance::Claim() {
    const auto openFile = [&] {
        file = open(path.c_str(), O_RDWR | O_CREAT | O_APPEND | O_CLOEXEC | O_NONBLOCK, 0600);
        struct stat facts {};
        return file < 0 ? errno != EACCES : fstat(file, &facts) == 0 && S_ISREG(facts.st_mode);
    };
    // Replaces a file that is not a regular one, such as a pipe, or that belongs to another user, for example because
    // the game was once run as root.
    if (!openFile()) {
        close(file);
        unlink(path.c_str());
        openFile();
    }
    if (file < 0) return true;
    if (flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) return false;
    if (ftruncate(file, 0) != 0) lseek(file, 0, SEEK_END);
    return true;
}

// Claims the folder again if its file has disappeared with the folder, or could not be created before.
void SingleInstance::RenewClaim() {
    struct stat claimed {};
    struct stat there {};
    const bool isThere = file >= 0 && fstat(file, &claimed) == 0 && stat(path.c_str(), &there) == 0;
    if (isThere && claimed.st_dev == there.st_dev && claimed.st_ino == there.st_ino) return;
    if (file >= 0) close(file);
    files::MakeParentDirectory(path);  // otherwise the next save creates it, and a later copy claims it
    if (Claim()) return;
    close(file);  // another copy has claimed it since and receives the calls
    file = -1;
}

void SingleInstance::Call(const Opening& argOpening) const {
    std::string line = OnOneLine(argOpening.address);
    if (!argOpening.note.empty()) line += kNoteSeparator + OnOneLine(argOpening.note);
    line += '\n';
    if (write(file, line.data(), line.size()) != static_cast<ssize_t>(line.size()))
        throw std::runtime_error(std::string("The copy that runs already cannot be called: ") + std::strerror(errno));
}

std::vector<SingleInstance::Opening> SingleInstance::TakeCalls() {
    RenewClaim();
    std::vector<Opening> calls;
    if (file < 0) return calls;
    char block[512];
    for (ssize_t count = 0; (count = read(file, block, sizeof(block))) > 0;) {
        heard.append(block, static_cast<std::size_t>(count));
    }
    for (std::size_t end = 0; (end = heard.find('\n')) != std::string::npos; heard.erase(0, end + 1)) {
        const std::size_t address = std::min(heard.find(kNoteSeparator), end);
        const std::size_t note = std::min(address + 1, end);
        calls.push_back({heard.substr(0, address), heard.substr(note, end - note)});
    }
    return calls;
}

}  // namespace engine
