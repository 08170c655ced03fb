/*
 * Builds the season page and the tournament page from one factory. The kind chooses the slice, the
 * actions and the text that confirms a deletion, while the edit route is given beside it. The card
 * draws from the slice's record, and `TeamEntryPage` holds it back until that is the entry of the
 * route.
 */
import { InfoCard } from '@/components/cards/InfoCard';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { teamEntryKeyOf } from '@/screens/shared/teamInfo/teamEntries';
import { teamEntryActions } from '@/screens/shared/teamInfo/teamEntryActions';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';
import { formatSeasonDate } from '@/utils/dates';
import { TeamEntryPage } from './TeamEntryPage';

/** The page of a season or a tournament. */
const detailsOf =
  (kind: 'Season' | 'Tournament', editRoute: 'editSeason' | 'editTournament'): Screen<{ entryId: number }> =>
  ({ actions, navigator, route }) => {
    const { background } = useTheme();
    const id = route.entryId;
    // The cast narrows the key to the two slices this page can show. What differs is found on the
    // record itself: one with `startsAt` gets a date row, another gets no attributes.
    const record = useStore((state) => state[teamEntryKeyOf(kind) as 'season' | 'tournament'].record);
    const remove = () => {
      // Not awaited: the page closes at once, whatever comes of the request.
      void teamEntryActions(kind, actions).remove(id);
      void navigator.pop();
    };
    return (
      <TeamEntryPage kind={kind} id={id} actions={actions}>
        <ScrollView style={{ flex: 1, backgroundColor: background }}>
          <InfoCard
            title={record.name}
            attributes={'startsAt' in record ? [{ icon: 'event', text: formatSeasonDate(record) }] : []}
            content={record.description}
            onPressEdit={() => navigator.showModal(editRoute, { entryId: id })}
            onPressDelete={remove}
            deleteConfirmation={t(`delete${kind}Confirmation`)}
          />
        </ScrollView>
      </TeamEntryPage>
    );
  };

export const Season = detailsOf('Season', 'editSeason');
export const Tournament = detailsOf('Tournament', 'editTournament');
