/*
 * Provides the layout pieces of a weather section: a heading with a link, an icon beside the
 * temperature, labelled values and a note. They hold no state of their own; the caller formats the
 * values and passes them in as props or children. The heading and the values are flex rows that
 * may wrap, which is how they adapt to narrow screens and long texts.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { translateDynamic } from '@/i18n/t';
import { openWeatherApp } from '@/platform/weatherApp';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';
import { useWordWidth } from '../text/useWordWidth';

/** The heading, with a link to the weather provider. */
export function WeatherHeader({ children }: { children: ReactNode }) {
  const s = useStyles();
  const { primaryText } = useTheme();
  // The title can shrink to the width that `useWordWidth` gives. If the link does not fit beside
  // that, `flexWrap` moves it to the next line instead of squeezing the title further.
  return (
    <View style={s.head}>
      <Text role="heading" style={[s.title, { minWidth: useWordWidth() }]}>
        {children}
      </Text>
      <Pressable role="link" hitSlop={12} style={s.provider} onPress={() => void openWeatherApp()}>
        <Icon name="Sunny" size={16} color={primaryText} />
        <Text style={s.providerName}>{appConfig.weatherProvider}</Text>
      </Pressable>
    </View>
  );
}

interface WeatherValuesProps {
  icon: IconName | undefined;
  /**
   * Without it the icon stands alone in the first group.
   */
  temperature?: ReactNode;
  children: ReactNode;
}

/** A weather icon, the temperature and a row of values, which stand below these where one row is too short. */
export function WeatherValues({ icon, temperature, children }: WeatherValuesProps) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  // The nested groups make the row break between the temperature and the values first. A group
  // breaks within itself only when it is too wide for a whole line, since `figures` limits it to
  // 100%.
  return (
    <View style={[s.figures, s.all]}>
      <View style={s.figures}>
        <Icon name={icon} size={40} color={secondaryText} />
        {temperature}
      </View>
      <View style={[s.figures, s.values]}>{children}</View>
    </View>
  );
}

/**
 * The unit is fixed and nothing is converted, so `temp` has to be in degrees Celsius. The unit is
 * nested in the number's text to share its baseline, and a long description is cut off after one
 * line.
 */
export function Temperature({ temp, text }: { temp: number; text: string }) {
  const s = useStyles();
  return (
    <View style={s.figure}>
      <Text style={s.large}>
        {temp}
        <Text style={s.unit}>°C</Text>
      </Text>
      <Text numberOfLines={1} style={s.label}>
        {text}
      </Text>
    </View>
  );
}

/** A labelled value, with a divider before all but the first. */
export function WeatherValue({
  name,
  value,
  unit,
  isFirst,
}: {
  name: string;
  value: string;
  unit?: string;
  /**
   * The caller has to set this on the value that opens the row; the row does not work it out from
   * the order of its children.
   */
  isFirst?: boolean;
}) {
  const s = useStyles();
  // The fragment makes the divider and the value separate children of the row, so that the row's
  // `gap` of 8 applies on both sides of the divider.
  return (
    <>
      {!isFirst && <View style={s.divider} />}
      <View style={s.figure}>
        <Text numberOfLines={1} style={s.label}>
          {name}
        </Text>
        <Text numberOfLines={1} style={s.value}>
          {value}
          {unit && <Text style={s.unit}>{unit}</Text>}
        </Text>
      </View>
    </>
  );
}

/**
 * Accepts any record with these two fields, so forecasts and observations can share it. The
 * direction is a number that becomes part of a translation key, and the speed is shown unrounded:
 * 3 and 2.5 give the text of `windDirection.3` followed by "2.5m/s".
 */
export const windText = ({ windDirection, windSpeed }: { windDirection: number; windSpeed: number }) =>
  `${translateDynamic(`windDirection.${windDirection}`)} ${windSpeed}m/s`;

export function WeatherNote({ isRight, children }: { isRight?: boolean; children: ReactNode }) {
  const s = useStyles();
  return <Text style={[s.remark, isRight && s.right]}>{children}</Text>;
}

const useStyles = styles((colors) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: 12,
    minHeight: 32,
  },
  title: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.primaryText },
  provider: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  providerName: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.primaryText },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, maxWidth: '100%' },
  all: { minHeight: 64 },
  values: { flexGrow: 1 }, // a row that is exactly as wide as its values can break, since widths are rounded
  figure: { alignItems: 'center', gap: 2 },
  large: { fontSize: 26, lineHeight: 32, color: colors.primaryText },
  unit: { fontSize: 14 },
  label: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  value: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
  divider: { width: 1, height: 40, backgroundColor: colors.weather.divider },
  remark: { fontSize: 12, lineHeight: 17, color: colors.hintText },
  right: { textAlign: 'right' },
}));
