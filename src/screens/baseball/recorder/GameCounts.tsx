/*
 * Sums up the coming situation in one row of the navigation bar: inning, balls, strikes, outs and
 * bases. The store selector reduces the situation to plain values, from which both the visible row
 * and one spoken label are built.
 */
import { Text, View } from 'react-native';
import { locale, t } from '@/i18n/t';
import { enOrdinalNumberSuffix, inningLabel } from '@/sports/baseball';
import { selectSituation } from '@/store/baseball/recorder/selectors';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { BaseballBaseIcon } from './BaseballBaseIcon';

/** The inning, the count and the bases before the coming pitch. */
export function GameCounts() {
  const s = useStyles();
  const { navigationText } = useTheme();
  // The bases are packed into a string, which compares by value where a new array would differ at
  // each run. Runners on first and third give '101'. An id of 0 counts as an empty base.
  const { inning, half, ball, strike, out, bases } = useStore((state) => {
    const next = selectSituation(state);
    const { firstBase, secondBase, thirdBase } = next;
    return {
      inning: next.inning,
      half: next.half,
      ball: next.ball,
      strike: next.strike,
      out: next.out,
      bases: [firstBase, secondBase, thirdBase].map(({ id }) => (id ? 1 : 0)).join(''),
    };
  });
  const isJapanese = locale.language === 'ja';
  const [base1, base2, base3] = [...bases].map((it) => it === '1');
  // The keys must stand in the order in which the string was joined, because the index links the
  // two. '101' leaves the names of first and third base for the spoken label.
  const onBase = (['firstBase', 'secondBase', 'thirdBase'] as const)
    .filter((_, i) => bases[i] === '1')
    .map((key) => t(key));
  // Each entry holds the letter that is drawn, the number, and the text key that is spoken, since
  // a lone B or S says little when read aloud.
  const counts = [
    ['B', ball, 'ball'],
    ['S', strike, 'strike'],
    ['O', out, 'out'],
  ] as const;
  // The row is a single accessible element, so a screen reader reads the joined label and not the
  // separate texts. The polite live region announces a changed count without cutting off other
  // speech.
  return (
    <View
      accessible
      role="group"
      accessibilityLiveRegion="polite"
      aria-label={[inningLabel(inning, half), ...counts.map(([, count, key]) => `${t(key)} ${count}`), ...onBase].join(
        ', ',
      )}
      style={s.counts}
    >
      {!isJapanese && <Text style={s.small}>{half ? '▲' : '▼'}</Text>}
      <Text allowFontScaling={false} style={s.number}>
        {inning}
      </Text>
      <Text style={s.small}>
        {isJapanese ? t(half ? 'topOfInning' : 'bottomOfInning') : enOrdinalNumberSuffix(inning)}
      </Text>
      {counts.map(([letter, count]) => (
        <View key={letter} style={s.count}>
          <Text allowFontScaling={false} style={s.letter}>
            {letter}
          </Text>
          <Text allowFontScaling={false} style={s.number}>
            {count}
          </Text>
        </View>
      ))}
      <BaseballBaseIcon {...{ base1, base2, base3 }} color={navigationText} outline={navigationText} />
    </View>
  );
}

/**
 * The row's numbers and letters do not scale with the system's text size, but the small texts
 * beside them do.
 */
const useStyles = styles((colors) => ({
  counts: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 2 },
  count: { flexDirection: 'row', alignItems: 'center', gap: 2, marginLeft: 8 },
  small: { fontSize: 14, color: colors.navigationText },
  letter: { fontSize: 16, color: colors.navigationText },
  number: { fontSize: 28, lineHeight: 36, fontWeight: '700', color: colors.navigationText },
}));
