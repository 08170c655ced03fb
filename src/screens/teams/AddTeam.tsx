/*
 * Shows the whole form for a new team on one page and sends it with createTeam. The rows write
 * straight into the store under team.data and referral.data, so the screen itself reads back just
 * the name and the team type: the name decides whether the save button is there, and the type
 * whether the fields of the public page are shown.
 */
import { CountInput, SwitchRow, TextRow } from '@/components/fields';
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { DateRow } from '@/screens/shared/dates/DateRow';
import { useStore } from '@/store/kit/hooks';
import { ChosenSport } from './ChosenSport';
import { CouponHint } from './CouponHint';
import { emptyTeamForm } from './emptyTeamForm';
import { PublicSwitch } from './PublicSwitch';
import { SocialAccountRow } from './SocialAccountRow';

/** Creates a team on one page, without the steps that a new user gets. */
export const AddTeam: Screen = ({ actions, navigator }) => {
  // Both keys are named because the form spans two parts of the store: the team and the referral
  // code.
  const { save } = useSave({ keys: ['team', 'referral'], send: actions.createTeam });
  // A name of nothing but spaces is trimmed to an empty string and counts as missing.
  const hasName = useStore(({ team }) => !!team.data.name?.trim());
  const isPublic = useStore(({ team }) => team.data.teamType === 'public');
  useTopBar({
    right: hasName ? [{ text: 'saveNavButton' }] : [],
    onPressAction() {
      // The save is started and not awaited, so the sport search is cleared at once, whether or
      // not the team gets created.
      void save();
      actions.filteringSport(''); // clears the sport search
    },
  });

  return (
    <Form>
      <Section>
        <TextRow model="team.data.name" placeholder="name" />
        <ChosenSport navigator={navigator} />
      </Section>
      <Section>
        <RequiredTeamInfoForm isAddTeam />
        <CountInput model="team.data.profileMembersCount" label="profileMembersCount" />
        <DateRow model="team.data.foundedAt" label="foundedAt" />
      </Section>
      <CouponHint />
      <Section note="publicTeamInfoSpec">
        <PublicSwitch />
      </Section>
      {isPublic && <PublicPage />}
      <Section title="referralCode" onHelp={() => navigator.push('teamReferralProgramSpec')}>
        <TextRow
          model="referral.data.referralCode"
          placeholder="referralCodeInputPlaceholder"
          autoCapitalize="none"
          autoCorrect={false}
        />
      </Section>
    </Form>
  );
};
// The first step of the guided creation uses the same preparation, so both ways start from the
// same form.
AddTeam.prepare = emptyTeamForm;

/** The fields of a public team's page. */
const PublicPage = () => (
  <>
    <Section title="fenwix">
      <SwitchRow
        model="team.data.autoApproveFollow"
        label="autoAcceptFollowRequest"
        note="autoAcceptFollowRequestInfo"
      />
    </Section>
    <Section title="homepage">
      <TextRow model="team.data.feedLink" placeholder="feedLink" keyboardType="url" autoCapitalize="none" />
      <SocialAccountRow of="facebookUsername" />
      <SocialAccountRow of="twitterUsername" />
      <SocialAccountRow of="instagramUsername" />
      <SwitchRow model="team.data.contactAdmin" label="contactAdmin" />
      <SwitchRow model="team.data.showMemberProfileImage" label="showMemberProfileImage" />
    </Section>
  </>
);
