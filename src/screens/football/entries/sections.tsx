// The goals, cards and substitutions of a game, each as a section of a football page.
import { type ReactNode, useContext } from 'react';
import { Text, View } from 'react-native';
import type { FootballGoal, NullString } from '@/api/records';
import { Card } from '@/components/cards/Card';
import { useLateContent } from '@/components/layout/lateContent';
import { Row } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { CardSwatch } from '@/screens/shared/scoreEntries/EntryTable';
import { openEntry, openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import type { BaseForm, EntryKind, Game } from '@/screens/shared/scoreEntries/entryKind';
import { sportFamily } from '@/sports/families';
import { styles } from '@/theme/theme';
import { shortNames } from '@/utils/text';
import { cardKind, goalKind, goalMarks, playerText, substitutionKind, timeText } from './kinds';

/**
 * Also the props of the MVP card and the game summary, so that a page can hand the same set to
 * each of its cards.
 */
export interface SectionProps extends ScreenContext {
  game: Game;
  /** Shows the "Add" button. */
  canAdd?: boolean;
}
/**
 * The two type parameters tie the kind to the row renderer: `children` is a function that gets an
 * entry of just the type that the kind reads.
 */
interface EntrySectionProps<Entry extends { id: number }, Form extends BaseForm> extends SectionProps {
  kind: EntryKind<Entry, Form>;
  title: TextKey;
  addText: TextKey;
  children: (entry: Entry) => ReactNode;
}

/**
 * The order of the sections on the page. Substitutions appear only if the sport family of this
 * score has them.
 */
export const EntrySections = (props: SectionProps) => (
  <>
    <GoalSection {...props} />
    <CardSection {...props} />
    {sportFamily(props.game.score).hasSubstitutions && <SubstitutionSection {...props} />}
  </>
);

/**
 * The frame that the three sections share: a card with an add button and one pressable row per
 * entry, whose contents the caller draws.
 */
function EntrySection<Entry extends { id: number }, Form extends BaseForm>(props: EntrySectionProps<Entry, Form>) {
  const { game, kind, title, addText, canAdd, children } = props;
  // The page must stand inside a provider of this context. The assertion only quiets the type
  // checker, and without a host a tap would throw.
  const form = useContext(FormHostContext)!;
  // The kinds used here ignore both arguments: their new forms start at period 0 and minute 0.
  const add = () => openEntryForm(props, game, kind, kind.newForm(0, false));
  // The score's editor is a form too, and keeps what it holds.
  const open = (run: () => unknown) => (form.isOverForm() ? form.openOver(run, []) : run());
  // A score without such a list counts as having no entries, so the card still shows its title
  // and, if allowed, its button.
  const entries = kind.entries(game.score) ?? [];
  useLateContent(entries.length); // a save's reply puts its row among the others
  return (
    <Card title={title} action={canAdd ? { text: addText, icon: 'add', run: () => open(add) } : undefined}>
      {entries.map((entry) => (
        <Row key={entry.id} height={52} onPress={() => open(() => openEntry(props, game, kind, entry))}>
          {children(entry)}
        </Row>
      ))}
    </Card>
  );
}

/** A timeline: each goal stands on the side that it counts for. */
function GoalSection(props: SectionProps) {
  const s = useStyles();
  const kind = goalKind();
  const goals = kind.entries(props.game.score) ?? [];
  // Two names per goal, scorer and then assist, in one flat list. shortNames gets all of them
  // together, and its result is read by the same positions, so it must keep the order and the
  // length.
  const names = goals.flatMap(({ goalUserName, assistUserName }) => [goalUserName.String, assistUserName.String]);
  const shownNames = shortNames(names);
  // Finds the short form by the position of the full name. A name that occurs again is found at
  // its first position, so a player reads the same in each row. It works only for names from the
  // list above: any other gives index -1 and so undefined.
  const nameOf = ({ String: name }: NullString) => shownNames[names.indexOf(name)]!;
  return (
    <EntrySection {...props} kind={kind} title="goals" addText="keepScoreAddGoal">
      {(goal) => {
        // Our normal goal compares false with false and is ours; our own goal compares false with
        // true and goes to the opponent's side. The opponent's own goal compares true with true
        // and is ours, and their normal goal is not.
        const isOurs = goal.opponentId.Valid === goal.ownGoal;
        // Both sides are drawn even though one of them is empty: they share the width equally,
        // which keeps the time in the middle of the row.
        return (
          <>
            <View style={[s.side, s.ours]}>{isOurs && <Scorer goal={goal} nameOf={nameOf} />}</View>
            <View style={s.timeline}>
              <Text style={[s.time, s.centered]}>{timeText(goal)}</Text>
            </View>
            <View style={s.side}>{!isOurs && <Scorer goal={goal} nameOf={nameOf} />}</View>
          </>
        );
      }}
    </EntrySection>
  );
}

/** For names in large text. */
const fitting = { numberOfLines: 1, adjustsFontSizeToFit: true, minimumFontScale: 0.6 };

/**
 * The scorer with the goal's marks, and below it the assist if there is one.
 */
function Scorer({ goal, nameOf }: { goal: FootballGoal; nameOf: (name: NullString) => string }) {
  const s = useStyles();
  // Only a valid name may go through nameOf. Otherwise playerText supplies the word for the
  // opponent, or the fallback of nameOr for a player of ours.
  const name = goal.goalUserName.Valid ? nameOf(goal.goalUserName) : playerText(goal, goal.goalUserName);
  return (
    <>
      <Text {...fitting} style={s.name}>
        {name + goalMarks(goal)}
      </Text>
      {goal.assistUserName.Valid && <Text {...fitting} style={s.assist}>{`A. ${nameOf(goal.assistUserName)}`}</Text>}
    </>
  );
}

/**
 * The label puts the card's type into words, next to a swatch that tells it by colour.
 */
function CardSection(props: SectionProps) {
  const s = useStyles();
  return (
    <EntrySection {...props} kind={cardKind()} title="cards" addText="keepScoreAddCard">
      {(card) => (
        <>
          <Text style={s.time}>{timeText(card)}</Text>
          <Text {...fitting} style={[s.side, s.name]}>
            {playerText(card, card.userName)}
          </Text>
          <CardSwatch color={card.cardType} label={t(card.cardType)} />
        </>
      )}
    </EntrySection>
  );
}

/**
 * The player going off stands above the one coming on, the reverse of the card in
 * substitutionKind, which leads with the one coming on.
 */
function SubstitutionSection(props: SectionProps) {
  const s = useStyles();
  return (
    <EntrySection {...props} kind={substitutionKind()} title="substitutions" addText="keepScoreAddSubstitution">
      {(change) => (
        <>
          <Text style={s.time}>{timeText(change)}</Text>
          <View style={s.side}>
            <Text {...fitting} style={s.name}>
              {playerText(change, change.outUserName)} <Text style={s.out}>{t('>>')}</Text>
            </Text>
            <Text {...fitting} style={s.name}>
              {playerText(change, change.inUserName)} <Text style={s.in}>{t('<<')}</Text>
            </Text>
          </View>
        </>
      )}
    </EntrySection>
  );
}

/**
 * The negative margin of `timeline` takes its side borders 6 beyond the row's content at top and
 * bottom, towards the rows next to it. `time` has a minimum width, so that the texts after it
 * start at the same place in each row.
 */
const useStyles = styles((colors) => ({
  side: { flex: 1, minWidth: 0 },
  ours: { alignItems: 'flex-end' },
  time: { minWidth: 64, fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  timeline: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    marginVertical: -6,
    paddingHorizontal: 4,
    borderLeftWidth: 1,
    borderRightWidth: 1,
    borderColor: colors.divider,
  },
  centered: { textAlign: 'center' },
  name: { maxWidth: '100%', fontSize: 15, lineHeight: 21, color: colors.primaryText },
  assist: { maxWidth: '100%', fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  out: { color: colors.errorText },
  in: { color: colors.substitutionIn },
}));
