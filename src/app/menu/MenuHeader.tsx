/*
 * Draws the top of the side menu from the store: the current team over its photo, shortcuts to
 * other recent teams, and the team's name, which opens and closes the list of teams. Whether that
 * list is open is kept in the store as `myTeams.hidden`, because `SideMenu` reads it too and swaps
 * its sections for the list. A tap on a shortcut goes to `onSwitch`, so the switching itself is
 * left to the parent.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TeamRecord } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { Icon } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import { openTeamProfile } from '@/navigation/openers/openTeamProfile';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/hooks';
import { readableIconColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { backgroundImage } from '@/utils/images';
import { useHost, useNavigator } from '../host/HostContext';

/** The current team, the recent ones, and the button that lists all teams. */
export function MenuHeader({ onSwitch }: { onSwitch: (team: TeamRecord) => void }) {
  const s = useStyles();
  const { navigationText } = useTheme();
  const { actions } = useHost().store;
  const navigator = useNavigator();
  const { top } = useSafeAreaInsets();
  const { id, name, logo, photo } = useStore(({ currentTeam }) => currentTeam);
  const isClosed = useStore(({ myTeams }) => myTeams.hidden);
  // Skips the first recent team and takes at most two after it: of A, B, C and D, it keeps B and
  // C. With one recent team or none, the result is empty.
  const others = useStore(({ recentActiveTeams }) => recentActiveTeams.data).slice(1, 3);
  // This return must stay below the hooks above, since React needs the same hooks in each render,
  // with or without a team.
  if (!id) {
    return (
      <View style={[s.header, { paddingTop: 16 + top }]}>
        <Avatar icon="person" size={80} />
      </View>
    );
  }
  // A `photo` object can be there without being valid, so its `Valid` flag decides, here and for
  // the picture below.
  const color = photo?.Valid ? '#ffffff' : navigationText; // the photo is darkened
  const openProfile = () => {
    void openTeamProfile({ navigator }, id);
    void addUserActivity('drawer', 'navigation.ios', 'CurrentTeamAvatar', ActionType.Tap);
  };
  // The animation is requested before the store changes, because that change is what causes the
  // new layout.
  const toggle = () => {
    animateNext();
    if (isClosed) actions.showMyTeams();
    else actions.hiddenMyTeams();
  };
  // The photo comes first and is positioned absolutely, so what follows is painted over it. While
  // the list is closed, the right side holds two other teams, or one and the add button, or the
  // add button alone. While it is open, that side stays empty.
  return (
    <View style={[s.header, { paddingTop: 16 + top }]}>
      {photo?.Valid && (
        <View style={s.photo}>
          <FastImage uri={backgroundImage(photo.String, 640)} />
          <View style={s.shade} />
        </View>
      )}
      <View style={s.teams}>
        <Pressable accessibilityRole="button" accessibilityLabel={t('teamProfile.title')} onPress={openProfile}>
          <TeamLogo logo={logo} name={name} size={80} />
        </Pressable>
        <View style={s.others}>
          {isClosed &&
            others.map((team) => (
              <Pressable
                key={team.id}
                accessibilityRole="button"
                accessibilityLabel={team.name}
                hitSlop={4}
                onPress={() => onSwitch(team)}
              >
                <TeamLogo logo={team.logo} name={team.name} />
              </Pressable>
            ))}
          {isClosed && others.length < 2 && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t('addTeam')}
              hitSlop={4}
              onPress={() => navigator.showModal('selectAddingTeamModal')}
            >
              <Avatar icon="add" color={readableIconColor('#A5A5A5', '#FEFEFE')} backgroundColor="#FEFEFE" />
            </Pressable>
          )}
        </View>
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityHint={t('myTeams')}
        aria-expanded={!isClosed}
        style={s.name}
        onPress={toggle}
      >
        <Text numberOfLines={1} style={[s.text, { color }]}>
          {name}
        </Text>
        <Icon name={isClosed ? 'arrow-drop-down' : 'arrow-drop-up'} color={color} />
      </Pressable>
    </View>
  );
}

const useStyles = styles((colors) => ({
  header: { paddingHorizontal: 16, paddingBottom: 4, backgroundColor: colors.navigation },
  photo: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
  /** A bright photo, though darkened, would still be too pale for white text. */
  shade: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  teams: { flexDirection: 'row', alignItems: 'center' },
  others: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end', gap: 16 },
  name: { flexDirection: 'row', alignItems: 'center', minHeight: 48, marginTop: 4 },
  text: { flex: 1, fontSize: 16, fontWeight: '700' },
}));
