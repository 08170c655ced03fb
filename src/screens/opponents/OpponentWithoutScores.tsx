/*
 * Shows an opponent as a profile card followed by its members, with the member rows and their load
 * borrowed from the members' list. An opponent that is a single person gets no card, and so no way
 * to edit or delete it from here. The card's buttons and the add button hand over to the shared
 * opponent actions.
 */
import { View } from 'react-native';
import type { OpponentRecord } from '@/api/records';
import { ActionButton } from '@/components/buttons/ActionButton';
import { InfoCard } from '@/components/cards/InfoCard';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { OpponentMemberRow, useOpponentMembers } from './OpponentMembers';
import { addOpponentMember, deleteOpponent, editOpponent } from './opponentActions';

/** An opponent's profile and members, for teams that have no record against it. */
export function OpponentWithoutScores({ opponent, ...context }: { opponent: OpponentRecord } & ScreenContext) {
  const members = useOpponentMembers(opponent.id, context);
  // Depends on the team's sport, not on the opponent: members are added here just for teams in an
  // individual sport.
  const canAddMember = useStore(({ currentTeam }) => isIndividual(currentTeam));
  const isPerson = opponent.opponentType === 'individual';
  const rows = members.data;
  // The card stays while the members load or fail, so their state is shown here rather than by the list.
  const top = (
    <>
      {!isPerson && (
        <InfoCard
          title={opponent.name}
          content={opponent.description}
          onPressEdit={() => editOpponent(context, opponent)}
          onPressDelete={() => deleteOpponent(context, opponent)}
          deleteConfirmation={t('deleteOpponentConfirmation')}
        />
      )}
      {members.loading && !rows.length && <LoadingSpinner />}
      {!!members.error && <LoadFailedNotice error={members.error} onRetry={members.load} />}
    </>
  );
  // The list is told that it has loaded, whatever the members' state, and gets no refresh handler;
  // after a failure, the notice in `top` is what loads again. A person's rows stand without a
  // group title, a club's under one.
  return (
    <View style={{ flex: 1 }}>
      <List
        of={{ loaded: true }}
        top={top}
        {...(isPerson ? { rows } : { groups: [{ title: t('member'), rows }] })}
        row={(member) => <OpponentMemberRow member={member} {...context} />}
        hasActionButton={canAddMember}
      />
      {canAddMember && <ActionButton name="addOpponentMember" onPress={() => addOpponentMember(context, opponent)} />}
    </View>
  );
}
