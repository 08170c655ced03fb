/*
 * Shows who is attending an event and lets the user change it, through one pair of buttons or one
 * row per family member. `Answers` chooses the slice by the team's family count, then draws the
 * loaded answers, inert placeholders of the same layout, or an error laid over those placeholders.
 * A press in `Own` or `FamilyMember` reads the store afresh, picks the create or the update
 * action, and passes it a callback that leads to the equipment reminder. Presentation is left to
 * `OwnButtons` and `FamilyRow`, which serve both the real answers and the placeholders.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import type { RequiredEquipment } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { answerOf, type OnAnswered } from '@/store/events/answers';
import type { FamilyAnswer } from '@/store/events/myFamilyAttendances';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { AnswerButton, type AnswerButtonProps } from './AnswerButton';
import { remindOfEquipment } from './remindOfEquipment';

type Props = Pick<ScreenContext, 'actions' | 'getState'> & { eventId: number };

/**
 * The user's attendance buttons, or a row of them for each family member in the team. They take their place at once, so
 * that nothing below moves when the answers arrive.
 */
export function Answers(props: Props) {
  const { freshness } = useAppStore();
  const s = useStyles();
  // A missing count becomes 0, which selects the user's own `attendance` slice; a positive count
  // selects `myFamilyAttendances` and the rows.
  const familySize = useStore(({ currentTeam }) => currentTeam.familyMembersCount ?? 0);
  const { loaded, error } = useStore(({ attendance, myFamilyAttendances }) => {
    const answers = familySize ? myFamilyAttendances : attendance;
    return { loaded: answers.loaded, error: answers.error };
  });
  // Checked before the error, so answers that are marked as loaded stay on screen even if the
  // slice also holds an error.
  if (loaded) return familySize ? <Family {...props} /> : <Own {...props} />;
  // There is one row more than the family count, so a count of 2 reserves three rows.
  const unknown = familySize ? <UnknownFamily size={1 + familySize} /> : <OwnButtons />;
  if (!error) return unknown;
  // The placeholder is transparent but still laid out, so it gives the block its height; the
  // message and the retry button are centred over it and add none of their own.
  return (
    <View>
      <View style={s.hidden}>{unknown}</View>
      <View style={s.failed}>
        <Text numberOfLines={2} style={s.error}>
          {getErrorMessage(error)}
        </Text>
        <Button type="flat" text="retry" onPress={freshness.retry} />
      </View>
    </View>
  );
}

/** Returns what follows an answer by somebody who brings `equipments`, also if the page has closed by then. */
const remind =
  (equipments: RequiredEquipment[] = []): OnAnswered =>
  (answer) =>
    remindOfEquipment(equipments, !!answer);

/**
 * While a save is under way the answer being sent is shown instead of the stored one, so the
 * buttons follow the press without waiting for the reply.
 */
function Own({ eventId, actions, getState }: Props) {
  const answer = useStore(({ attendance: { data } }) => (data.sending ? data.sending.answer : answerOf(data)));
  // Leaves out `onPress` during a load or a save, which disables both buttons. Otherwise a second
  // press could come before the first save has given the record an id, and choose to create it
  // again.
  const isSending = useStore(({ attendance }) => !!(attendance.loading || attendance.data.sending));
  const press = async (going: boolean) => {
    // Read at the time of the press rather than taken from the render, because the id decides
    // between updating and creating.
    const { data } = getState().attendance;
    const save = data.id ? actions.updateAttendance : actions.createAttendance;
    await save(eventId, going, remind(data.requiredEquipments));
  };
  return <OwnButtons answer={answer} onPress={isSending ? undefined : press} />;
}

/**
 * Given no props, as in the placeholder, neither button is chosen and both are disabled.
 */
function OwnButtons(props: Pick<AnswerButtonProps, 'answer' | 'onPress'>) {
  const s = useStyles();
  return (
    <View style={s.own}>
      <AnswerButton going hasText {...props} />
      <AnswerButton going={false} hasText {...props} />
    </View>
  );
}

function Family(props: Props) {
  const people = useStore(({ myFamilyAttendances }) => myFamilyAttendances.data);
  return (
    <FamilyRows>
      {people.map((person) => (
        <FamilyMember key={person.teamMemberId} person={person} {...props} />
      ))}
    </FamilyRows>
  );
}

function UnknownFamily({ size }: { size: number }) {
  return (
    <FamilyRows>
      {[...Array(size).keys()].map((row) => (
        <FamilyRow key={row} name="" />
      ))}
    </FamilyRows>
  );
}

/**
 * The headings line up with the buttons below: each is 84 wide with margins of -6 on both sides,
 * so it takes up 72 like a button, and the line's gap of 12 equals the gap between the two
 * buttons.
 */
function FamilyRows({ children }: { children: ReactNode }) {
  const s = useStyles();
  return (
    <View>
      <View style={s.line}>
        <View style={s.name} />
        {(['going', 'notgoing'] as const).map((answer) => (
          <Text key={answer} maxFontSizeMultiplier={maxTextScale.column} style={s.head}>
            {t(answer)}
          </Text>
        ))}
      </View>
      {children}
    </View>
  );
}

/**
 * Unlike `Own`, this leaves its buttons enabled during a save, so a further answer can be given
 * before the first one is stored.
 */
function FamilyMember({ person, eventId, actions, getState }: Props & { person: FamilyAnswer }) {
  const { teamMemberId, userName, userProfileImage, requiredEquipments } = person;
  // Without a valid value neither button is chosen; reading `Bool` alone could show a missing
  // reply as a refusal.
  const answer = person.going.Valid ? person.going.Bool : undefined;
  // Looks the row up in the current store by team member, since the `person` of this render may be
  // outdated by the time of a press or when a save ends.
  const rowNow = () => getState().myFamilyAttendances.data.find((one) => one.teamMemberId === teamMemberId);
  const press = async (going: boolean) => {
    const row = rowNow();
    if (!row) return;
    const save = row.id ? actions.updateMyFamilyAttendance : actions.createMyFamilyAttendance;
    // The reminder is skipped if the row is marked as sending when the callback runs, as the
    // stored answer may then be about to change. A row that has left the list counts as not
    // sending.
    await save(eventId, row, going, (stored) => !rowNow()?.sending && remind(requiredEquipments)(stored));
  };
  return <FamilyRow name={userName} picture={avatarURL(userProfileImage)} answer={answer} onPress={press} />;
}

interface FamilyRowProps extends Pick<AnswerButtonProps, 'answer' | 'onPress'> {
  name: string;
  picture?: string;
}

function FamilyRow({ name, picture, ...button }: FamilyRowProps) {
  const s = useStyles();
  // At a font scale of 1.5 the name keeps at least 96, while the two buttons need 72 + 12 + 72 =
  // 156; the line wraps when these don't fit beside the avatar.
  const minWidth = 64 * useWindowDimensions().fontScale; // the buttons go below the name rather than leaving it less
  return (
    <View style={s.line}>
      <Avatar picture={picture} />
      <Text numberOfLines={2} style={[s.name, { minWidth }]}>
        {name}
      </Text>
      <View style={s.buttons}>
        <AnswerButton going of={name} {...button} />
        <AnswerButton going={false} of={name} {...button} />
      </View>
    </View>
  );
}

const useStyles = styles((colors) => ({
  hidden: { opacity: 0 },
  failed: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  error: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
  own: { flexDirection: 'row', justifyContent: 'center', gap: 32 },
  line: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    columnGap: 12,
    minHeight: 40,
  },
  buttons: { flexDirection: 'row', gap: 12, marginLeft: 'auto' },
  name: { flex: 1, fontSize: 16, lineHeight: 21, color: colors.primaryText },
  // Wider than the buttons below it, so that a larger text's words stay whole.
  head: {
    width: 84,
    marginHorizontal: -6,
    fontSize: 12,
    lineHeight: 16,
    textAlign: 'center',
    color: colors.secondaryText,
  },
}));
