import { type ComponentProps, useEffect, useEffectEvent, useRef } from 'react';
import { Platform, Pressable, type TextInputInstance, View } from 'react-native';
import type { ScorePair } from '@/api/records';
import { Button } from '@/components/buttons/Button';
import { DigitsInput } from '@/components/fields/DigitsInput';
import { Section } from '@/components/layout/Form';
import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { GameSide } from '@/screens/shared/scores/GameSide';
import { useAppStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { countOf } from '../entries/generalEntry';

export const MAX_DIGITS = 4;

interface PeriodInputsProps {
  game: Game;
  /** The score form's focused period, and its points. */
  period: number;
  pair: ScorePair | undefined;
  /** Our input takes the keyboard at once, and again for each period. */
  autoFocus?: boolean;
  /** Without points it wasn't played, as a set; a half was. */
  needsPoints?: boolean;
}

/** Both sides with an input for their points in the score form's focused period. */
export function PeriodInputs({ game, period, pair, autoFocus, needsPoints }: PeriodInputsProps) {
  const s = useStyles();
  const { actions } = useAppStore();
  const ours = useRef<TextInputInstance>(null);
  const theirs = useRef<TextInputInstance>(null);
  const focusOurs = useEffectEvent(() => {
    ours.current?.focus();
    // On a phone the input may have kept the focus, so nothing else selects the new period's points.
    if (Platform.OS !== 'web') ours.current?.setSelection?.(0, String(pair?.[0] ?? '').length);
  });
  useEffect(() => {
    if (autoFocus && period) focusOurs();
  }, [autoFocus, period]);
  function onChange(side: 0 | 1, digits: string) {
    if (needsPoints && !digits && !pair?.[side ? 0 : 1]) actions.emptySet();
    else (side ? actions.setOpponentSetScore : actions.setMyTeamSetScore)(countOf(digits));
  }
  const sides = [
    { side: 0, input: ours, label: game.event.teamName },
    { side: 1, input: theirs, label: t('opponent') },
  ] as const;
  return (
    <Section>
      {sides.map(({ side, input, label }) => (
        <Pressable key={side} accessible={false} tabIndex={-1} style={s.row} onPress={() => input.current?.focus()}>
          <GameSide game={game} isOpponent={!!side} size={40} />
          <DigitsInput
            ref={input}
            accessibilityLabel={label}
            maxLength={MAX_DIGITS}
            selectTextOnFocus
            value={pair?.[side]}
            onChange={(digits) => onChange(side, digits)}
            placeholder="0"
            style={s.input}
          />
        </Pressable>
      ))}
    </Section>
  );
}

type Step = Pick<ComponentProps<typeof Button>, 'text' | 'disabled'>;

/** The buttons that move the score form's focus by one period. */
export function PeriodButtons({ previous, following }: { previous: Step; following: Step }) {
  const s = useStyles();
  const { actions } = useAppStore();
  return (
    <View style={s.buttons}>
      <Button fills type="normal" {...previous} onPress={() => actions.focusPreviousSet()} />
      <Button fills type="normal" {...following} onPress={() => actions.focusFollowingSet()} />
    </View>
  );
}

/** For a period's name that has no texts of its own: "Prev Q", "Next Q". */
export function periodTexts(periodName: string) {
  const period = periodName.charAt(0).toUpperCase();
  return {
    previous: { text: t('previousQuarter', { period }) },
    following: { text: t('followingQuarter', { period }) },
    remove: { text: t('scoreBoardDeleteQuarter', { period }) },
  };
}

const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 8,
    paddingHorizontal: 16,
    marginBottom: 1,
    backgroundColor: colors.content,
  },
  input: {
    width: 88,
    minHeight: 48,
    padding: 8,
    borderWidth: 1,
    borderColor: colors.countFieldBorder,
    borderRadius: 4,
    fontSize: 24,
    textAlign: 'right',
    color: colors.primaryText,
    backgroundColor: colors.innerTextInput,
  },
  buttons: { flexDirection: 'row', gap: 12, padding: 16 },
}));
