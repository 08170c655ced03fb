/*
 * Lists the selectable themes as radio rows and applies the one that is tapped. The checked row
 * follows the current theme's name in the store, so the screen keeps no selection of its own. A
 * tap sets the theme and then takes the user home.
 */
import { Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { Form, Section } from '@/components/layout/Form';
import { Row } from '@/components/rows/Row';
import { translateDynamic } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { themeConfig } from '@/theme/themes';

/** Picks the theme. The app then returns to the home screen. */
export const Theme: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  const colors = useTheme();
  const current = useStore(({ styles: { currentTheme } }) => currentTheme);
  const choose = async (name: string) => {
    actions.setTheme(name);
    // Pops down to the bottom route, for example 2 screens when 3 are open, and none when there is
    // just one. Waiting for it keeps the reset from starting while screens are still closing.
    await navigator.popN(navigator.getCurrentRoutes().length - 1); // also over a profile that isn't saved yet
    await navigator.resetTo('feed');
  };
  return (
    <Form>
      <Section>
        {themeConfig
          .filter(({ selectable }) => selectable)
          .map(({ themeName, themeValue: { content, mainColor } }) => {
            const selected = themeName === current;
            return (
              <Row
                key={themeName}
                role="radio"
                state={{ checked: selected }}
                backgroundColor={selected ? colors.selectedRow : undefined}
                onPress={() => choose(themeName)}
              >
                {selected ? (
                  <Avatar icon="check" selected />
                ) : (
                  <View style={s.disc}>
                    <View style={[s.half, { backgroundColor: content }]} />
                    <View style={[s.half, { backgroundColor: mainColor }]} />
                  </View>
                )}
                <Text numberOfLines={1} style={s.name}>
                  {translateDynamic(themeName)}
                </Text>
              </Row>
            );
          })}
      </Section>
    </Form>
  );
};

/**
 * The disc previews a theme in two colours. Its halves are stacked and clipped to a circle by the
 * radius of 20, half of 40; the turn by 135° then puts the upper half, the content colour, at the
 * lower right and mainColor at the upper left.
 */
const useStyles = styles((colors) => ({
  disc: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: colors.avatarBorderColor,
    overflow: 'hidden',
    transform: [{ rotate: '135deg' }],
  },
  half: { flex: 1 },
  name: { flex: 1, fontSize: 16, color: colors.primaryText },
}));
