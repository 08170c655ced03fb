import { Text, View } from 'react-native';
import { Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';

interface SideFigures {
  /** Decides which side stands out. */
  value: number;
  text: string;
  /** Below it, in small type: "3 / 5". */
  total?: string;
}

interface ComparisonRowProps {
  title: string;
  sides: readonly [us: SideFigures, opponent: SideFigures];
  /** The row's place in its table, for the stripes. */
  index: number;
  /** The sides' texts are names, which need smaller type than figures. */
  hasNames?: boolean;
  onPressDetails?: () => void;
}

export const percentText = (rate = 0) => `${Math.round(rate)} %`;

/** One stat of both sides: ours, its name with "Details", the opponent's. */
export function ComparisonRow({ title, sides, index, hasNames, onPressDetails }: ComparisonRowProps) {
  const s = useStyles();
  const { dataTableEven, dataTableOdd } = useTheme();
  const [us, opponent] = sides;
  return (
    <Row height={76} backgroundColor={index % 2 ? dataTableOdd : dataTableEven} onPress={onPressDetails}>
      <Figures {...us} isName={hasNames} isAhead={us.value > opponent.value} />
      <View style={[s.middle, hasNames ? s.narrow : s.wide]}>
        <Text maxFontSizeMultiplier={maxTextScale.column} style={s.title}>
          {title}
        </Text>
        {onPressDetails && (
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.details}>
            {t('details')}
          </Text>
        )}
      </View>
      <Figures {...opponent} isName={hasNames} isAhead={opponent.value > us.value} />
    </Row>
  );
}

const oneLine = { numberOfLines: 1, adjustsFontSizeToFit: true };

function Figures({ text, total, isAhead, isName }: SideFigures & { isAhead: boolean; isName?: boolean }) {
  const s = useStyles();
  return (
    <View style={s.side}>
      <Text
        {...(!isName && oneLine)}
        maxFontSizeMultiplier={maxTextScale.column}
        style={[s.figure, isName && s.name, !isAhead && s.behind]}
      >
        {text}
      </Text>
      {!!total && <Text style={[s.total, isName && s.marks, !isAhead && s.behind]}>{total}</Text>}
    </View>
  );
}

const useStyles = styles((colors) => ({
  side: { flex: 4, alignItems: 'center' },
  middle: { alignItems: 'center', gap: 4 },
  wide: { flex: 7 }, // Japanese names stay on one line
  narrow: { maxWidth: '40%' }, // as wide as "Details"
  title: { fontSize: 15, lineHeight: 20, textAlign: 'center', color: colors.primaryText },
  details: {
    paddingHorizontal: 12,
    fontSize: 12,
    lineHeight: 22,
    color: colors.mainText,
    borderWidth: 1,
    borderRadius: 12,
    borderColor: colors.mainText,
  },
  figure: {
    maxWidth: '140%', // browsers don't shrink large text to fit, so it reaches into the gaps
    fontSize: 22,
    lineHeight: 30,
    fontWeight: '700',
    color: colors.primaryText,
  },
  total: { fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  /** A long surname reaches into the gaps, but neither over "Details" nor out of the row. */
  name: { alignSelf: 'stretch', marginHorizontal: -10, fontSize: 17, lineHeight: 22, textAlign: 'center' },
  marks: { marginTop: 2, fontSize: 15, lineHeight: 20, textAlign: 'center' },
  behind: { color: colors.hintText },
}));
