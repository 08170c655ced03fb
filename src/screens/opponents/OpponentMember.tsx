/*
 * Loads one opponent's player into the store and shows it as an info card that can be edited or
 * deleted. As the store has one such record for whichever player was opened, the page waits until
 * it is the route's own.
 */
import { InfoCard } from '@/components/cards/InfoCard';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';
import { useTheme } from '@/theme/theme';

/** The page of an opponent's player. */
export const OpponentMember: Screen<{ opponentMemberId: number }> = ({ actions, navigator, route }) => {
  const { background, commonIcon } = useTheme();
  const id = route.opponentMemberId;
  const load = () => actions.fetchOpponentMember(id);
  const isOwn = useOwnRecord('opponentMember', id, { load });
  const { record, loading, loaded, error } = useStore((state) => state.opponentMember);
  // A reload of a player that is already loaded keeps the card in place. The spinner is for the
  // first load or another player's record.
  if (!isOwn || (loading && !loaded)) return <LoadingSpinner />;
  if (!loaded) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;

  // Neither call is awaited: the page closes at once, without waiting for the reply to the
  // deletion.
  const remove = () => {
    void actions.deleteOpponentMember(id);
    void navigator.pop();
  };
  return (
    <ScrollView style={{ flex: 1, backgroundColor: background }}>
      <InfoCard
        profile={{
          imgURL: record.profileImage,
          primaryText: record.name,
          secondaryText: record.position,
          number: record.number,
        }}
        attributes={record.opponentName ? [{ icon: 'people', color: commonIcon, text: record.opponentName }] : []}
        content={record.bio}
        onPressEdit={() => navigator.showModal('editOpponentMember', { opponentMemberId: id })}
        onPressDelete={remove}
        deleteConfirmation={t('deleteOpponentMemberConfirmation')}
      />
    </ScrollView>
  );
};
