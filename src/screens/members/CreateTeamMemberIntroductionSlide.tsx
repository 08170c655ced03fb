/*
 * Shows two slides and then hands over to the form for adding a member. `WelcomeSlide` gets `goOn`
 * as its cancel handler, which records the tap, closes this modal and opens `addTeamMember`.
 */
import { View } from 'react-native';
import { WelcomeSlide } from '@/components/slides/WelcomeSlide';
import { Link } from '@/components/text/Link';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { LinkedMember, NewMember } from '@/img/scenes/members';
import type { Screen } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';

/** Explains members without an account, before the user registers their first one. */
export const CreateTeamMemberIntroductionSlide: Screen = ({ navigator, route }) => {
  const goOn = async () => {
    const { name, component } = route;
    // Nothing waits for the analytics call, so a slow one doesn't hold up the change of screens.
    void addUserActivity(name, component, 'InviteTeamMembers', ActionType.Tap, 'RegisterWithoutInvitation');
    // Waits until this modal is dismissed, so that the next one isn't asked for while the first is
    // still closing.
    await navigator.dismissModal();
    return navigator.showModal('addTeamMember');
  };
  // Kept in a variable because it is both the test and the link's text. Where the translation is
  // empty, the second slide shows its picture without a link.
  const more = t('createTeamMemberIntroductionSlide.faqLinkText');
  return (
    <WelcomeSlide
      screen={route.component}
      cancelHandler={goOn}
      slidePages={[
        {
          title: 'createTeamMemberIntroductionSlide.first.title',
          message: 'createTeamMemberIntroductionSlide.first.content',
          content: <NewMember />,
        },
        {
          title: 'createTeamMemberIntroductionSlide.second.title',
          message: 'createTeamMemberIntroductionSlide.second.content',
          content: (
            <>
              {more ? (
                <View style={{ alignItems: 'center' }}>
                  <Link text={{ text: more }} url={appConfig.memberWithoutAccountHelpURL} />
                </View>
              ) : null}
              <LinkedMember />
            </>
          ),
        },
      ]}
    />
  );
};
