#include "painting.h"

#include "platform/draw/image.h"
#include "platform/files/asset_folder.h"
#include "support/expected_log.h"
#include "support/scratch_folder.h"

namespace {

using namespace painting;

// Replaces the program's list of pictures for the duration of a test.
class Pictures : public Painting {
protected:
    ~Pictures() override { pictures::Open(Resources().Path()); }

    bool OpenList(const std::string& argList) {
        EXPECT_TRUE(files::Replace(folder / "pictures.json", argList));
        return pictures::Open(folder.Path());
    }

    ScratchFolder folder;
};

TEST_F(Pictures, DrawNothingIfMissing) {
    expected_log::Expect("No picture is called nonsense");
    At().Put<Image>("missing", Pixels(0, 0, 10, 10), {.sprite = "nonsense"});
    At().Put<Image>("scaled", Pixels(10, 0, 10, 10), {.sprite = Picture("nonsense").sprite->Scaled(2.0f)});
    const Bitmap picture = run.TakePicture();
    EXPECT_EQ(ColorAt(picture, 5, 5), 0u);
    EXPECT_EQ(ColorAt(picture, 15, 5), 0u);
    EXPECT_FALSE(Picture("").sprite);
}

TEST_F(Pictures, AreMissingIfTheirEntryOrListIsDamaged) {
    const std::string pages = R"({"pages":[{"width":64,"height":32,"levels":4,"offset":0},)"
                              R"({"width":64,"height":32,"levels":0,"offset":0}],"pictures":{)"
                              R"("sound":{"page":0,"rect":[8,8,16,16],"size":[16,16]},)";
    for (const char* entry : {R"("page":2,"rect":[8,8,16,16],"size":[16,16])", R"("page":-1)", R"("page":1)",
                              R"("page":0,"rect":[8,8,16,32],"size":[16,16])", R"("page":0,"rect":[8,8,16,16])",
                              R"("page":0,"rect":[8,8,16,16],"size":[16.16])"}) {
        EXPECT_TRUE(OpenList(pages + R"("damaged":{)" + entry + "}}}")) << entry;
        EXPECT_EQ(pictures::Names(), std::vector<std::string>{"sound"}) << entry;
    }
    for (const char* list : {"", R"({"pages":[],"qictures":{}})", R"({"pages" [],"pictures":{}})"}) {
        expected_log::Expect("This installation is damaged");
        EXPECT_FALSE(OpenList(list)) << list;
    }
}

}  // namespace
