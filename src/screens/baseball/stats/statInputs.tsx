import { useState } from 'react';
import { Text } from 'react-native';
import { CountBox, CountField } from '@/components/fields/CountInput';
import { FieldError } from '@/components/fields/TextRow';
import { LabelledControls, Row } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import { baseballStatLabel } from '@/sports/baseballStats';
import { useField } from '@/store/kit/hooks';
import type { StatsType } from '@/store/scores/boxScoreRows';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

interface StatInputProps {
  type: StatsType;
  /** Of the row in the score form's list, which holds both sides. */
  index: number;
  /** The server's name for it, such as "AB/RISP". */
  stat: string;
}

const inputProps = { placeholder: '0', selectTextOnFocus: true };
const pathOf = ({ type, index }: StatInputProps, field: string) => `scoreForm.data.stats.${type}[${index}].${field}`;

/** One count of one player, bound to the score form. */
export function BaseballEditStatsTextInput(props: StatInputProps) {
  const { type, stat } = props;
  const [count, write] = useField<string | number>(pathOf(props, stat));
  const label = { text: baseballStatLabel(type, stat) };
  return <CountField {...inputProps} label={label} maxLength={4} value={count} onChange={write} />;
}

/** Innings as whole innings and the outs of an unfinished one. */
export function InningsInput(props: StatInputProps) {
  const { type, stat } = props;
  const s = useStyles();
  const field = stat === 'IP' ? 'IPText' : 'INNText';
  const [innings, writeInnings] = useField<string>(pathOf(props, `${field}.innings`));
  const [outs, writeOuts] = useField<string>(pathOf(props, `${field}.outCounts`));
  const [hasError, setError] = useState(false);
  const label = baseballStatLabel(type, stat);

  /** Three outs are a whole inning, so a larger number isn't taken over. */
  function changeOuts(text: string) {
    setError(!/^[012]$/.test(text));
    if (/^[012]?$/.test(text)) writeOuts(text);
  }
  return (
    <>
      <Row>
        <LabelledControls text={label}>
          <CountBox
            {...inputProps}
            label={{ text: `${label}: ${t('inning')}` }}
            maxLength={2}
            value={innings}
            onChange={writeInnings}
          />
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.unit}>
            {t('inning')}
          </Text>
          <CountBox {...inputProps} label={{ text: `${label}: ${t('outCount')}` }} value={outs} onChange={changeOuts} />
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.unit}>
            /3
          </Text>
        </LabelledControls>
      </Row>
      {hasError && <FieldError message={t('errorBaseballOutCounts')} />}
    </>
  );
}

const useStyles = styles((colors) => ({
  unit: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
