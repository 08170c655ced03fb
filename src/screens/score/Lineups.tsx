/*
 * Lists a game's MVPs above its lineup and lets entries be marked for deletion. Marks are kept as
 * ids and matched against the current lineup on each render; what matches decides whether the
 * delete button is there. Deleting goes through useLineupQuestion first, which receives the
 * members concerned and the removal to run.
 */
import type { LineupEntry } from '@/api/records';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { type Group, List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import { useInput } from '@/navigation/useInput';
import { emptyLineupsTexts } from '@/screens/shared/scores/emptyLineupsTexts';
import { GameMvpPlayerCard, MvpsFailedNotice } from '@/screens/shared/scores/GameMvpPlayers';
import { ScorePageButtons } from '@/screens/shared/scores/ScorePageButtons';
import { useLineupQuestion } from '@/screens/shared/scores/useLineupQuestion';
import { canUseGameMvp } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import type { GameMostValuablePlayer } from '@/store/scores/gameMvp';
import { toggled } from '@/utils/toggled';
import type { ScorePageProps } from './scorePages';

/** The game's MVPs and who took part. A tap marks an entry for the top bar's DELETE. */
export function Lineups({ score, ...context }: ScorePageProps) {
  const { actions, navigator } = context;
  // The score's sport is put in first, so a sportId in currentTeam overrides it.
  const hasMvps = useStore(({ currentTeam }) => canUseGameMvp({ sportId: score.sportId, ...currentTeam }));
  const mvps = useStore(({ gameMvp }) => (hasMvps ? gameMvp.data : []));
  const [markedIds, setMarkedIds, takeMarkedIds] = useInput<readonly number[]>('marked', []);
  const memberGroups = toMemberGroups(score.lineupsByTypes);
  // A mark whose entry has left the lineup drops out here. With marks 4 and 9 and rows 4 and 5,
  // only entry 4 is deleted, and with no match the button disappears.
  const marked = memberGroups.flatMap(({ rows }) => rows).filter(({ id }) => markedIds.includes(id));
  const markedMembers = marked.map(({ teamMemberId }) => teamMemberId);
  // The marks are taken before the request starts, while marked still holds the entries of this
  // render.
  function removeMarked() {
    takeMarkedIds();
    return actions.deleteLineups(score, marked);
  }
  const askAboutLosses = useLineupQuestion(context, score.gameId);
  const toggle = (id: number) => setMarkedIds((ids) => toggled(ids, id));
  const add = () => context.navigator.push('selectLineups', { gameId: score.gameId });
  const addItems = [
    { title: 'addMvp', letter: 'M', color: 1, run: () => openMvpForm(context, score.gameId) },
    { title: 'selectLineups', letter: 'L', color: 2, run: add },
  ] as const;
  // Both kinds of row share one list. The row renderer tells them apart by the player property,
  // which it takes as the sign of an MVP, so a lineup entry must not gain a property of that name.
  const groups: Group<LineupEntry | GameMostValuablePlayer>[] = [
    { title: t('mvpTitle', { count: mvps.length }), rows: mvps },
    ...memberGroups,
  ];
  // Without member groups the empty view replaces the list, and its button opens the same picker.
  return (
    <>
      <ScorePageButtons
        buttons={marked.length ? [{ text: 'deleteNavButton' }] : []}
        onPressAction={() => askAboutLosses(markedMembers, removeMarked)}
      />
      {memberGroups.length ? (
        <>
          <MvpsFailedNotice />
          <List
            of={{ loaded: true }}
            groups={groups}
            hasActionButton
            empty={emptyLineupsTexts}
            row={(item) =>
              'player' in item ? (
                <GameMvpPlayerCard item={item} navigator={navigator} />
              ) : (
                <PersonRow person={item} selected={markedIds.includes(item.id)} onPress={() => toggle(item.id)} />
              )
            }
          />
          <ActionButton onPress={add} items={hasMvps ? addItems : undefined} />
        </>
      ) : (
        <Empty {...emptyLineupsTexts} onPress={add} />
      )}
    </>
  );
}
