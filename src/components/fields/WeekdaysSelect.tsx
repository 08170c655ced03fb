/*
 * Shows a round toggle for each weekday of the app's constants, in the order of their entries. It
 * keeps no state: a press reports the day and the state it should get, and the circle changes once
 * the parent passes a new `selected`.
 */
import { Pressable, Text, View } from 'react-native';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface WeekdaysSelectProps {
  /** Monday is 0. */
  selected: readonly number[];
  /** Days that can't be toggled. */
  fixed?: readonly number[];
  /**
   * `isOn` is the state wanted after the press, not the present one.
   */
  onToggle: (day: number, isOn: boolean) => void;
}

/**
 * The names are also parts of translation keys, so `Object.entries`, which types keys as plain
 * strings, needs the cast below.
 */
type Weekday = keyof typeof appConstants.Weekdays;

export function WeekdaysSelect({ selected, fixed = [], onToggle }: WeekdaysSelectProps) {
  const s = useStyles();
  return (
    <View style={s.days}>
      {(Object.entries(appConstants.Weekdays) as [Weekday, number][]).map(([name, day]) => {
        // A fixed day is still drawn as on or off by `selected`; only its press is disabled.
        const isOn = selected.includes(day);
        return (
          <Pressable
            key={name}
            role="checkbox"
            aria-checked={isOn}
            aria-label={t(`weekdays.${name}.mediumName`)}
            disabled={fixed.includes(day)}
            hitSlop={8}
            style={[s.day, isOn && s.on]}
            onPress={() => onToggle(day, !isOn)}
          >
            <Text allowFontScaling={false} style={[s.text, isOn && s.onText]}>
              {t(`weekdays.${name}.shortName`)}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * With a `hitSlop` of 8 on each side, the touch area is 48 wide. The gap of 16 is twice that slop,
 * so neighbouring areas meet without overlapping.
 */
const SIZE = 32;
const useStyles = styles((colors) => ({
  days: { flexDirection: 'row', justifyContent: 'center', gap: 16, paddingVertical: 24 },
  day: { width: SIZE, height: SIZE, borderRadius: SIZE / 2, alignItems: 'center', justifyContent: 'center' },
  on: { backgroundColor: colors.mainColor },
  text: { fontSize: 15, color: colors.primaryText },
  onText: { color: colors.buttonText, fontWeight: '700' },
}));
