/*
 * Edits whether the team is public and, for a public one, the settings of its pages. The switches
 * and text rows work on team.data in the store, and the top bar's action sends the result with
 * updateTeam. The fenwix address is loaded separately, so a failure there shows a notice with a
 * retry in its own section and leaves the rest usable.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { SwitchRow, TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { Label, Row } from '@/components/rows/Row';
import { Link } from '@/components/text/Link';
import { appConfig } from '@/config/appConfig';
import type { Screen } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';
import { only, useStore } from '@/store/kit/hooks';
import { PublicSwitch } from '../PublicSwitch';
import { SocialAccountRow } from '../SocialAccountRow';

/** Whether the team is public, and the settings of its public pages. */
export const TeamInfo: Screen = ({ actions }) => {
  // Taken from the form's team.data and not from currentTeam, so the sections below follow the
  // form and not the last loaded record.
  const { id, teamType } = useStore(({ team }) => only(team.data, 'id', 'teamType'));
  const fenwix = useStore((state) => state.fenwix);
  // `void` drops the call's result, since an effect may return nothing but a cleanup function.
  useEffect(() => void actions.fetchFenwixTeamUrl(), [actions]);
  useTeamForm();
  const { save } = useSave({ keys: ['team', 'files'], send: () => actions.updateTeam(), closes: 'atOnce' });
  useTopBar({ onPressAction: save });
  return (
    <Form>
      <Section note="publicTeamInfoSpec">
        <PublicSwitch />
      </Section>
      {teamType === 'public' && (
        <>
          <Section title="fenwix" note="fenwixSpec1">
            <UrlRow url={fenwix.data.teamUrl} />
            {!!fenwix.error && <LoadFailedNotice error={fenwix.error} onRetry={actions.fetchFenwixTeamUrl} />}
          </Section>
          <Section note="autoAcceptFollowRequestInfo">
            <SwitchRow model="team.data.autoApproveFollow" label="autoAcceptFollowRequest" />
          </Section>
          <Section title="homepage">
            <UrlRow url={`${appConfig.shareURL}${id}`} />
            <TextRow model="team.data.feedLink" placeholder="feedLink" keyboardType="url" autoCapitalize="none" />
            <SocialAccountRow of="facebookUsername" />
            <SocialAccountRow of="twitterUsername" />
            <SwitchRow model="team.data.contactAdmin" label="contactAdmin" />
            <SwitchRow model="team.data.showMemberProfileImage" label="showMemberProfileImage" />
          </Section>
        </>
      )}
    </Form>
  );
};

/**
 * Counts the ellipsis: an address of 25 characters is cut to 19 and "…", while one of exactly 20
 * stays whole.
 */
const SHOWN_LENGTH = 20;
/**
 * Has no `g` flag, so `test` keeps no position between calls and gives the same answer at each
 * render.
 */
const WEB_SCHEME = /^https?:\/\/(www\.)?/i;

/** A shortened link. Only a web address can be opened. */
function UrlRow({ url = '' }: { url?: string }) {
  const address = url.replace(WEB_SCHEME, '');
  const text = address.length > SHOWN_LENGTH ? `${address.slice(0, SHOWN_LENGTH - 1)}…` : address;
  return (
    <Row>
      <Label text="URL" />
      <View style={{ flex: 1, alignItems: 'flex-end' }}>
        <Link text={{ text }} url={WEB_SCHEME.test(url) ? url : undefined} />
      </View>
    </Row>
  );
}
