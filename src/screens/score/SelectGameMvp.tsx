/*
 * Edits who is an MVP and why, and picks that player from the lineup. Form and picker share the
 * gameMvp slice: selectedFormDataIndex names the row being edited, the picker writes the player
 * into it, and the form shows it again through the same selectors. A single MVP has its own save
 * button, whereas a scoreboard's row stays in the slice until the scoreboard saves its rows
 * together. The row must therefore be selected before either screen is used.
 */
import type { LineupEntry } from '@/api/records';
import { Empty } from '@/components/feedback/Empty';
import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { List } from '@/components/lists/List';
import { toMemberGroups } from '@/components/lists/toMemberGroups';
import { PersonRow } from '@/components/rows/ItemRow';
import { SelectRow } from '@/components/rows/Row';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyLineupsTexts } from '@/screens/shared/scores/emptyLineupsTexts';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { restOfMvps } from '@/store/scores/gameMvp';

/**
 * Without a selected index the first row is the edited one.
 */
const editedIndex = ({ gameMvp }: RootState) => gameMvp.selectedFormDataIndex ?? 0;
/**
 * The result is undefined while the form has no rows, so callers read it with ?. throughout.
 */
const editedRow = (s: RootState) => s.gameMvp.formData[editedIndex(s)];

interface MvpParams {
  gameId: number;
  /** Missing for a new one. */
  mvpId?: number;
}

/** The form of one MVP. */
export const SelectGameMvp: Screen<MvpParams> = (props) =>
  props.route.name === 'baseballSelectGameMvp' ? <ScoreboardMvp {...props} /> : <SingleMvp {...props} />;

/** One of the rows that the baseball scoreboard saves together. */
function ScoreboardMvp({ navigator, route }: ScreenProps<MvpParams>) {
  // The action closes the modal and sends nothing; the entries remain in formData.
  useTopBar({ onPressAction: navigator.dismissModal });
  return <MvpFields gameId={route.gameId} navigator={navigator} isForAllMvps />;
}

function SingleMvp({ actions, getState, navigator, route }: ScreenProps<MvpParams>) {
  const { gameId, mvpId } = route;
  useRecordForm('gameMvp', gameId, {
    fill: () => actions.fillMvpForm(gameId, mvpId),
    load: () => actions.fetchGameMvps(gameId),
  });
  // Without a player's id there is nobody to name, so a note alone can't be saved.
  const isChosen = useStore((s) => !!editedRow(s)?.player.id);
  // Whether to update or create is read from the store when sending, by the row's own id and not
  // by the route's mvpId.
  const { save } = useSave({
    keys: ['gameMvp'],
    isSingle: !!mvpId,
    restOf: restOfMvps,
    // Of who was to replace this MVP and was named elsewhere instead, "Continue" only brings the reason.
    send: () => (editedRow(getState())?.id ? actions.updateGameMvp(gameId) : actions.createGameMvp(gameId)),
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !isChosen }], onPressAction: save });
  return <MvpFields gameId={gameId} navigator={navigator} />;
}

/** Who, and why. */
function MvpFields({ gameId, navigator, isForAllMvps }: PlayerParams & Pick<ScreenProps, 'navigator'>) {
  // The same index forms the note's path below, so the text input writes to the row whose player
  // is shown.
  const index = useStore(editedIndex);
  const row = useStore(editedRow);
  const pick = () => navigator.push('selectGameMvpPlayer', { gameId, isForAllMvps });
  return (
    <Form>
      <Section>
        <SelectRow label="mvp" value={row?.player.name} onPress={pick} />
        <TextRow tall model={`gameMvp.formData[${index}].note` as const} placeholder="mvpNotePlaceholder" />
      </Section>
    </Form>
  );
}

/** The members who are in another row of the form, or MVPs already that it doesn't replace. */
function takenMemberIds(s: RootState, isForAllMvps: boolean) {
  // Rows of the form are compared by identity, which works because editedRow returns the very
  // element of formData. Saved MVPs are compared by id. When editing MVP 7 while 7 and 8 are
  // saved, the member of 8 is taken and that of 7 is free. For a new MVP the id is missing, so the
  // members of all saved ones are taken.
  const edited = editedRow(s);
  const { formData, data } = s.gameMvp;
  // A scoreboard's rows replace the saved MVPs altogether, so there only the form's other rows
  // block a member.
  const kept = isForAllMvps ? [] : data.filter(({ id }) => id !== edited?.id);
  return [...formData.filter((row) => row !== edited), ...kept].map(({ player }) => player.teamMemberId);
}

interface PlayerParams {
  gameId: number;
  isForAllMvps?: boolean;
}

/** Picks the edited row's player from the game's lineup. On a scoreboard, a second tap takes the choice back. */
export const SelectGameMvpPlayer: Screen<PlayerParams> = ({ route, ...context }) => {
  const { score, placeholder } = useOwnScore(context, route.gameId);
  const taken = useStore((s) => takenMemberIds(s, !!route.isForAllMvps));
  const chosenId = useStore((s) => editedRow(s)?.player.id);
  if (!score) return placeholder;
  // The chosen entry stays in the list even if its member is taken elsewhere; otherwise its
  // selection couldn't be seen or taken back. It is matched by the id of the lineup entry, not of
  // the member.
  const groups = toMemberGroups(score.lineupsByTypes).map((group) => ({
    ...group,
    rows: group.rows.filter(({ id, teamMemberId }) => id === chosenId || !taken.includes(teamMemberId)),
  }));
  const choose = ({ id, teamMemberId, userName, userProfileImage }: LineupEntry) => {
    // A single MVP is deleted from its own page instead.
    if (id === chosenId && route.isForAllMvps) context.actions.clearMvpPlayer();
    else context.actions.selectMvpPlayer({ id, teamMemberId, name: userName, profileImage: userProfileImage.String });
    void context.navigator.pop();
  };
  // Filtering can leave groups without rows, so the rows are checked instead of the number of
  // groups.
  if (!groups.some(({ rows }) => rows.length))
    return (
      <Empty {...emptyLineupsTexts} onPress={() => context.navigator.push('selectLineups', { gameId: route.gameId })} />
    );
  return (
    <List
      of={{ loaded: true }}
      groups={groups}
      empty={emptyLineupsTexts}
      row={(entry) => <PersonRow person={entry} selected={entry.id === chosenId} onPress={() => choose(entry)} />}
    />
  );
};
