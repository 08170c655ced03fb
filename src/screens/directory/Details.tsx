/*
 * Makes the details pages of a season and a tournament from one function, which derives the slice,
 * the actions, the modal and the texts from `kind`. The page takes no id: it shows whatever record
 * the slice holds, so the opener has to start the fetch. Only a record with `startsAt` gets a date
 * line.
 */
import { ScrollView } from 'react-native';
import { ErrorView } from '@/components/ErrorView';
import { InfoCard } from '@/components/InfoCard';
import { Spinner } from '@/components/Spinner';
import { t } from '@/i18n/t';
import { keyOf } from '@/screens/kit/entries';
import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { useTheme } from '@/theme/theme';
import { formatSeasonDate } from '@/utils/dates';

/** What the team has noted about a season or a tournament. */
const detailsOf =
  (kind: 'Season' | 'Tournament'): Screen =>
  ({ actions, navigator }) => {
    const { background } = useTheme();
    const { loading, loaded, error, data } = useStore((state) => state[keyOf(kind) as 'season' | 'tournament']);
    if (loading) return <Spinner />;
    // An error hides the page only if nothing has been loaded; otherwise the record stays visible.
    if (!loaded && error) return <ErrorView error={error} />;
    const remove = () => {
      // The page closes without waiting for the deletion to finish.
      void actions[`delete${kind}`]();
      void navigator.pop();
    };
    return (
      <ScrollView style={{ flex: 1, backgroundColor: background }}>
        <InfoCard
          title={data.name}
          attributes={'startsAt' in data ? [{ icon: 'event', text: formatSeasonDate(data) }] : []}
          content={data.description}
          onPressEdit={() => navigator.showModal(`edit${kind}`)}
          onPressDelete={remove}
          deleteConfirmation={t(`delete${kind}Confirmation`)}
        />
      </ScrollView>
    );
  };

export const Season = detailsOf('Season');
export const Tournament = detailsOf('Tournament');
