/*
 * Shows one application with its team, applicant and date, and adds the decision buttons for those
 * with the host role. The application isn't fetched singly but looked up by id in the offer's
 * whole list, so this page and the list of applications draw on the same store data, and a change
 * there reaches both. Pressing the team opens its profile.
 */
import { Text, View } from 'react-native';
import { ErrorView } from '@/components/feedback/ErrorView';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { Form } from '@/components/layout/Form';
import { Row, ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { hasHostRole, type MatchOfferTeam } from '@/store/matchOffers/offerModel';
import { styles, useTheme } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { levelAndAgeText } from '../shared/ageGroups';
import { Decision } from './Decision';
import { useOfferApplications } from './useOfferApplications';

/** A team's application, as the host sees it and decides on it. */
export const MatchOfferApplicationDetail: Screen<{ matchOfferId: string; applicationId: string }> = (props) => {
  const { matchOfferId, applicationId } = props.route;
  const { offer, applications, notice, placeholder } = useOfferApplications(props, matchOfferId);
  // Stands before the early returns to keep the order of hooks, hence the check for an offer.
  // Without the role the application can still be read, but Decision is left out.
  const canDecide = useStore((state) => !!offer && hasHostRole(offer, state));
  if (placeholder) return placeholder;
  // The id comes from the route and may be absent from the loaded list, for example when the
  // application belongs to another offer. The page then ends in "not found", with no retry handler
  // passed.
  const application = applications.find(({ id }) => id === applicationId);
  if (!application) return <ErrorView message={t('notFound')} />;
  const { team, user, createdAt } = application;
  return (
    <Form>
      {notice}
      <TeamHeader team={team} onPress={() => props.navigator.push('matchmakingTeamProfile', { teamId: team.id })} />
      <ValueRow label="matchmaking.application.applicant" value={user.name} />
      <ValueRow label="matchmaking.application.appliedDate" value={formatDay(createdAt, '/')} />
      {canDecide && <Decision offer={offer} application={application} {...props} />}
    </Form>
  );
};

/**
 * The whole header is one pressable row. The texts take the width between logo and chevron, and a
 * long name is cut after two lines.
 */
function TeamHeader({ team, onPress }: { team: MatchOfferTeam; onPress: () => void }) {
  const s = useStyles();
  const { hintText } = useTheme();
  return (
    <Row onPress={onPress} height={112}>
      <TeamLogo logo={team.logo} name={team.name} size={80} />
      <View style={s.texts}>
        <Text numberOfLines={2} style={s.name}>
          {team.name}
        </Text>
        <Text style={s.level}>{levelAndAgeText(team)}</Text>
      </View>
      <Icon name="chevron-right" color={hintText} />
    </Row>
  );
}

const useStyles = styles((colors) => ({
  texts: { flex: 1, gap: 4 },
  name: { fontSize: 18, lineHeight: 25, fontWeight: '700', color: colors.primaryText },
  level: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
