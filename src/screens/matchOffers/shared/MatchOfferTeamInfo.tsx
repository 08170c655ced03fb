import { View } from 'react-native';
import { StatusChip } from '@/components/feedback/StatusChip';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { MatchOfferTeam } from '@/store/matchOffers/offerModel';
import { levelAndAgeText } from './ageGroups';

interface MatchOfferTeamInfoProps {
  team: Pick<MatchOfferTeam, 'name' | 'logo' | 'levelName' | 'ageGroup'>;
  /** Marks the team as the user's own. */
  isYourTeam?: boolean;
  onPress?: () => void;
}

/** The row of a team that offers a match or applies for one: name, level and age group. */
export const MatchOfferTeamInfo = ({ team, isYourTeam, onPress }: MatchOfferTeamInfoProps) => (
  <ItemRow
    title={team.name}
    subtitle={levelAndAgeText(team)}
    avatar={<TeamLogo logo={team.logo} name={team.name} />}
    onPress={onPress}
  >
    {isYourTeam && (
      <View>
        <StatusChip text={t('matchmaking.matchOfferList.yourTeam')} />
      </View>
    )}
  </ItemRow>
);
