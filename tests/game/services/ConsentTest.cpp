#include "engine/input/Device.h"
#include "engine/outside/StandIns.h"
#include "game/config/remote/RemoteConfig.h"
#include "game/config/remote/RemoteManager.h"
#include "game/core/data/PrefsDataService.h"
#include "game/services/consent/ConsentManager.h"
#include "game/services/consent/ConsentServices.h"
#include "game/windows/questions/TermOfUsePopupController.h"
#include "tests/game/GameTest.h"
#include "tests/game/player/Life.h"

namespace services {

// A start in some country, up to the moment at which the next service would start.
class Consent : public player::Life, public Mortal
{
protected:
    SceneObject* scene = nullptr;
    ConsentManager* consent = nullptr;
    // StartIn sets both to zero, so they count from the latest start and not from the beginning of
    // the test.
    int started = 0, changes = 0;

    void TearDown() override
    {
        // The scene goes first, so its manager is no longer there when the forms and the network
        // change back.
        End();
        ThisDevice().network = Network::Local;
        ConsentFormsStandIn& forms = Forms();
        forms.delay = forms.reading = 0;
        forms.status = IConsentForms::Status::NotRequired;
        forms.hasPrivacyOptions = false;
        forms.agrees = true;
        forms.error.reset();
        The<core::PrefsDataService>().Clear();               // the next test's folder has the same name
        Life::TearDown();
    }
    void End()
    {
        // The pointer is emptied before the scene is destroyed, so a second End, such as the one
        // in TearDown, finds nothing to do. The consent pointer leads into that scene and mustn't
        // be used until StartIn has set it again.
        if (scene)
            DestroyNow(*std::exchange(scene, nullptr));
    }
    ConsentManager& StartIn(const std::string& country)
    {
        End();
        // Format turns doubled braces into single ones and puts the country in place of {0}. With
        // "BR", which is among _countries, the terms are shown; "US" and "DE" aren't in the list
        // and go straight to the platform's forms. The child's name must match termsOfUseDialog
        // and the name that AreTermsSeen looks for.
        scene = LoadObjectsFrom(Format(R"({{ "name": "Consent", "ConsentManager": {{ "_configUserGeoLocation": {{ "defaultUserGeoLocation": {{ "country": "{0}" }} }},
            "_configConsentPolicyTermsUse": {{ "_countries": ["BR", "IN"] }}, "termsOfUseDialog": "Terms" }}, "children": [ {{ "like": "/windows/terms", "name": "Terms" }} ] }})", country), "consent");
        consent = scene->Get<ConsentManager>().Get();
        started = changes = 0;
        // Both handlers must be in place before frames pass, and this one before Initialize, or a
        // change of status during the start would go uncounted.
        consent->OnConsentStatusChangedEvent.Add({this, [this] { changes++; }});
        consent->Initialize({this, [this] { started++; }});
        Pass(0.5, 0.05f);
        return *consent;
    }
    bool AreTermsSeen() { return scene->FindPart("Terms")->ActiveSelf(); }
    ConsentFormsStandIn& Forms() { return StandIns().consentForms; }
};

TEST_F(Consent, TheTermsAreAskedForOnce)
{
    StartIn("BR");
    windows::TermOfUsePopupView& terms = *scene->GetInChildren<windows::TermOfUsePopupView>();
    EXPECT_TRUE(AreTermsSeen() && started == 0);
    Pass(600);
    EXPECT_EQ(started, 0) << "the player may take any time";
    terms.buttonConfirm->GetButton().Click();
    // The click without the tick leaves the dialog open; the same click after SetOn(true) closes
    // it and lets the start go on.
    EXPECT_TRUE(AreTermsSeen()) << "who hasn't agreed can't go on";
    terms.toggleAccept->SetOn(true);
    terms.buttonConfirm->GetButton().Click();
    Pass(0.2, 0.05f);
    EXPECT_TRUE(!AreTermsSeen() && started == 1 && changes == 1);
    EXPECT_EQ(consent->ConsentStatus(), TypeConsentStatus::Obtained);

    // The preferences weren't cleared in between, so the agreement is still known and the dialog
    // stays closed.
    StartIn("BR");
    EXPECT_TRUE(!AreTermsSeen() && started == 1);
    EXPECT_EQ(consent->ConsentStatus(), TypeConsentStatus::NotRequired) << "from then on the platform's forms decide";
}

TEST_F(Consent, WhateverFailsTheGameStarts)
{
    // A negative delay means that the forms never answer. The number of changes is 0 in the three
    // failing cases: the status becomes Error there without the event being raised.
    struct Case { const char* what; Network network; float delay; std::optional<ConsentFormError> error; TypeConsentStatus status; int changes; };
    const Case cases[] = {{"all is well", Network::Local, 0, {}, TypeConsentStatus::NotRequired, 1},
                          {"no network", Network::None, 0, {}, TypeConsentStatus::Error, 0},
                          {"an error", Network::Local, 0, ConsentFormError{2, "broken"}, TypeConsentStatus::Error, 0},
                          {"no answer", Network::Local, -1, {}, TypeConsentStatus::Error, 0}};
    for (const Case& each : cases)
    {
        ThisDevice().network = each.network;
        Forms().delay = each.delay;
        Forms().error = each.error;
        StartIn("US");
        if (each.delay < 0)
        {
            // Half a second has passed in StartIn, and the manager is still waiting for an answer.
            // Within the next 10 seconds it must give up and let the game start.
            EXPECT_EQ(started, 0);
            Pass(10);
        }
        EXPECT_TRUE(started == 1 && changes == each.changes) << each.what;
        EXPECT_EQ(consent->ConsentStatus(), each.status) << each.what;
    }
}

TEST_F(Consent, AnswersReachTheAdvertisements)
{
    Forms().status = IConsentForms::Status::Required;
    Forms().agrees = false;
    // The player takes 100 seconds over a form, so Pass(102) gets beyond it, while the half second
    // in StartIn doesn't.
    Forms().reading = 100;
    Forms().hasPrivacyOptions = true;
    StartIn("DE");
    EXPECT_EQ(started, 0) << "a form lies before the player";
    Pass(102);
    EXPECT_EQ(started, 1);
    EXPECT_EQ(ConsentConsumerMediationService::GetStatusConsentAccept(), ConsentAcceptStatus::Rejected);

    Forms().agrees = true;
    int closed = 0;
    consent->ShowPreferences({this, [&] { closed++; }});
    Pass(102);
    // The first change came from the form at the start, the second from the preferences, and
    // closing them calls the handler once.
    EXPECT_TRUE(closed == 1 && changes == 2);
    EXPECT_EQ(ConsentConsumerMediationService::GetStatusConsentAccept(), ConsentAcceptStatus::Accepted);
    EXPECT_TRUE(AdvertisingStandIn().Consent().value_or(false)) << "also after a restart";
}

TEST_F(Consent, AStoredPlaceThatIsNoneCountsAsNone)
{
    // The text isn't valid JSON. The start must get past it and use the default country, here BR,
    // for which the terms appear.
    The<core::PrefsDataService>().SetString("consent_state_user_location", "{nowhere");
    StartIn("BR");
    EXPECT_TRUE(AreTermsSeen());
}

TEST(Versions, HaveAnOrder)
{
    // Neighbours are compared in both directions. Numbers count as numbers, so beta3 comes before
    // beta10 and 1.9 before 1.10; a beta comes before its release, and 1.2 before 1.2.1.
    const char* inOrder[]{"1", "1.2-beta3", "1.2-beta10", "1.2", "1.2.1", "1.9", "1.10"};
    for (size_t i = 1; i < std::size(inOrder); i++)
    {
        EXPECT_EQ(ATTProvider::CompareVersions(inOrder[i - 1], inOrder[i]), VersionComparisonResult::Lesser) << inOrder[i];
        EXPECT_EQ(ATTProvider::CompareVersions(inOrder[i], inOrder[i - 1]), VersionComparisonResult::Greater) << inOrder[i];
    }
    // A part that is missing counts as zero.
    EXPECT_EQ(ATTProvider::CompareVersions("1.2", "1.2.0"), VersionComparisonResult::Equal);
}

// The whole start, in which the remote settings come late.
class Refusal : public GameTest
{
protected:
    ConsentFormsStandIn& Forms() { return StandIns().consentForms; }
    static DateTime RefusedAt() { return The<core::PrefsDataService>().GetDateTime("consent_state_tou_date"); }
    void SetUp() override
    {
        GameTest::SetUp();
        // The instance is static and could still hold another test's settings. It is dropped here
        // and again after the game has ended.
        config::RemoteConfig::SetInstance(nullptr);
        DataFolder().Write("cloud.json", R"({"reject_consent_cooldown_days": "2"})");
        StandIns().cloud.document = DataFolder().Of("cloud.json");
        // The settings arrive half a second late, so the start can't count on having the cooldown
        // from its first frame.
        StandIns().cloud.delay = 0.5f;
        Forms().status = IConsentForms::Status::Required;
        Forms().agrees = false;
        SetDeviceTime(DateTime::Of(2031, 4, 5, 10));
    }
    void TearDown() override
    {
        The<core::PrefsDataService>().Clear();
        StandIns().cloud.document = "";
        StandIns().cloud.delay = 0;
        Forms().status = IConsentForms::Status::NotRequired;
        Forms().agrees = true;
        SetDeviceTime({});
        GameTest::TearDown();
        config::RemoteConfig::SetInstance(nullptr);
    }
};

TEST_F(Refusal, IsForgottenAfterTheDaysThatTheRemoteSettingsSay)
{
    struct Start { int day; bool isRefused; IConsentForms::Status status; };
    // The refusal is made on the 5th at 10:00 and the cooldown is 2 days. On the 6th one day has
    // passed and the refusal stands; on the 8th three have passed, so its date is gone and the
    // forms require an answer again.
    for (const Start& start : {Start{5, true, IConsentForms::Status::Obtained}, Start{6, true, IConsentForms::Status::Obtained}, Start{8, false, IConsentForms::Status::Required}})
    {
        End();
        SetDeviceTime(DateTime::Of(2031, 4, start.day, 10));
        Launch();
        // The cooldown is known once the settings have been fetched; the 0.2 seconds after that
        // give the game time to act on it.
        Wait([] { return The<config::RemoteManager>().HasFetched(); });
        Pass(0.2f);
        EXPECT_EQ(RefusedAt() != DateTime::Min(), start.isRefused) << start.day;
        EXPECT_EQ(Forms().ConsentStatus(), start.status) << start.day;
    }
}

}
