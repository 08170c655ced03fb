/*
 * Checks that the themes define the same colours and that their texts have enough contrast, then
 * how palette names resolve and which layout sizes a platform and window height get.
 */
import { darkTheme, lightTheme, type ThemeColors, viraTheme } from './colors';
import { contrastRatio, TEXT_CONTRAST } from './contrast';
import { metricsOf } from './layoutMetrics';
import { materialColor } from './palette';
import { colorsOf } from './theme';

const themes: [string, ThemeColors][] = [
  ['dark', darkTheme],
  ['light', lightTheme],
  ['vira', viraTheme],
];
/**
 * Lists the leaf names of nested colours with dots between the levels, such as
 * `navigationBar.color`, so that a colour missing inside a group is noticed too.
 */
const paths = (colours: object, path = ''): string[] =>
  Object.entries(colours).flatMap(([name, value]) =>
    typeof value === 'object' ? paths(value, `${path}${name}.`) : [path + name],
  );

test.each(themes)('the %s theme has every colour', (_, theme) => {
  expect(Object.keys(theme)).toHaveLength(165);
  expect(paths(theme)).toHaveLength(221);
  expect(paths(theme).sort()).toEqual(paths(darkTheme).sort());
});

test.each(themes)('texts of the %s theme can be read where they stand', (_, theme) => {
  // The adjusted colours are tested, as the screens get them, and not the theme's raw table.
  const colors = colorsOf(theme);
  const { background, content, selectedRow, mainColor, navigation } = colors;
  const pairs = [
    ...(['primaryText', 'secondaryText', 'errorText', 'textLink', 'mainText'] as const).flatMap((name) =>
      [background, content, selectedRow].map((ground) => [name, ground] as const),
    ),
    ['hintText', content],
    ['buttonText', mainColor],
    ['navigationText', navigation],
    ['icon', colors.iconBackground],
    ['teamName', colors.teamNameBackground],
    ['toastTextColor', colors.toastBackgroundColor],
  ] as const;
  // Collects the failing pairs instead of asserting one by one, so that a failure shows every
  // faint text with its background.
  const faint = pairs.filter(([name, ground]) => contrastRatio(colors[name], ground) < TEXT_CONTRAST);
  expect(faint).toEqual([]);
});

test('a palette name without a shade is the middle one', () => {
  expect(materialColor('paperGrey50')).toBe('#fafafa');
  expect(materialColor('paperGrey')).toBe('#9e9e9e');
  expect(materialColor('rgba(239, 239, 239, 1)')).toBe('rgba(239, 239, 239, 1)');
});

// Both limits are exclusive: on iOS, 800 and 1000 get the standard sizes, while 812 gets the tall
// ones. Android at 900 lies between them and still keeps its own.
test.each([
  ['ios', 667, 20, 0],
  ['ios', 800, 20, 0],
  ['ios', 812, 44, 35],
  ['ios', 1000, 20, 0],
  ['android', 900, 24, 0],
  ['web', 900, 20, 0],
])('%s with a window %d high', (platform, height, statusBarHeight, homeIndicator) => {
  expect(metricsOf(platform, height)).toMatchObject({ statusBarHeight, homeIndicator, marginSizeL: 16 });
});
