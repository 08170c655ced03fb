import type { ReactNode } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { appConfig } from '@/config/appConfig';
import { translateDynamic } from '@/i18n/t';
import { openWeatherApp } from '@/platform/weatherApp';
import { styles, useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';

/** The heading, with a link to the weather provider. */
export function WeatherHeader({ children }: { children: ReactNode }) {
  const s = useStyles();
  const { primaryText } = useTheme();
  return (
    <View style={s.head}>
      <Text role="heading" style={s.title}>
        {children}
      </Text>
      <Pressable role="link" hitSlop={12} style={s.provider} onPress={() => void openWeatherApp()}>
        <Icon name="Sunny" size={16} color={primaryText} />
        <Text style={s.providerName}>{appConfig.weatherProvider}</Text>
      </Pressable>
    </View>
  );
}

function useTwoRows() {
  const { width, fontScale } = useWindowDimensions();
  return width < 360 * fontScale;
}

/** A weather icon followed by a row of values. */
export function WeatherValues({ icon, children }: { icon?: string; children: ReactNode }) {
  const s = useStyles();
  const hasTwoRows = useTwoRows();
  const { secondaryText } = useTheme();
  return (
    <View style={[s.figures, hasTwoRows && s.wrapped]}>
      {icon && <Icon name={icon as IconName} size={40} color={secondaryText} />}
      {children}
    </View>
  );
}

/** Where one row is too short, the other values stand below it. */
export function Temperature({ temp, text }: { temp: number; text: string }) {
  const s = useStyles();
  const hasTwoRows = useTwoRows();
  return (
    <>
      <View style={[s.figure, s.noShrink]}>
        <Text style={s.large}>
          {temp}
          <Text style={s.unit}>°C</Text>
        </Text>
        <Text numberOfLines={1} style={s.label}>
          {text}
        </Text>
      </View>
      {hasTwoRows && <View style={s.lineBreak} />}
    </>
  );
}

/** A labelled value, with a divider before all but the first. */
export function WeatherValue({
  name,
  value,
  unit,
  isFirst,
  shrinks,
}: {
  name: string;
  value: string;
  unit?: string;
  isFirst?: boolean;
  /** Lets the label be truncated when space is tight. */
  shrinks?: boolean;
}) {
  const s = useStyles();
  return (
    <>
      {!isFirst && <View style={s.divider} />}
      <View style={[s.figure, !shrinks && s.noShrink]}>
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

export const windText = ({ windDirection, windSpeed }: { windDirection: number; windSpeed: number }) =>
  `${translateDynamic(`windDirection.${windDirection}`)} ${windSpeed}m/s`;

export function WeatherNote({ isRight, children }: { isRight?: boolean; children: ReactNode }) {
  const s = useStyles();
  return <Text style={[s.remark, isRight && s.right]}>{children}</Text>;
}

const useStyles = styles((colors) => ({
  lineBreak: { width: '100%' },
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 32 },
  title: { flex: 1, fontSize: 15, lineHeight: 21, fontWeight: '600', color: colors.primaryText },
  provider: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  providerName: { fontSize: 12, lineHeight: 17, fontWeight: '700', color: colors.primaryText },
  figures: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 64 },
  wrapped: { flexWrap: 'wrap' },
  figure: { flexShrink: 1, alignItems: 'center', gap: 2 },
  noShrink: { flexShrink: 0 },
  large: { fontSize: 26, lineHeight: 32, color: colors.primaryText },
  unit: { fontSize: 14 },
  label: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  value: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
  divider: { width: 1, height: 40, backgroundColor: colors.weather.divider },
  remark: { fontSize: 12, lineHeight: 17, color: colors.hintText },
  right: { textAlign: 'right' },
}));
