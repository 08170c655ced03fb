/*
 * Lists the user's teams under a heading with a refresh button, and marks the current one. The
 * teams and their loading state come from the store, and a tap hands the team to `onSwitch`, which
 * decides what to do with it. The heading stays in place during loading, while a spinner takes the
 * place of the teams.
 */
import { Text, View } from 'react-native';
import type { TeamRecord } from '@/api/records';
import { IconButton } from '@/components/buttons/IconButton';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { t } from '@/i18n/t';
import { getSportIconName } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { useHost } from '../host/HostContext';
import { SideMenuItem } from './SideMenuItem';

const MAX_NAME_LENGTH = 45;
/**
 * A name of 45 characters stays whole; one of 50 becomes its first 45 and three dots, 48 in all.
 */
const shortened = (name: string) => (name.length > MAX_NAME_LENGTH ? `${name.slice(0, MAX_NAME_LENGTH)}...` : name);

/** The user's teams, to switch between. */
export function TeamList({ onSwitch }: { onSwitch: (team: TeamRecord) => void }) {
  const s = useStyles();
  const { drawerIcon } = useTheme();
  const { fetchMyTeams } = useHost().store.actions;
  // `loading` wins over `data`: teams that are already there are hidden too while it is true.
  const { data, loading } = useStore(({ myTeams }) => myTeams);
  const current = useStore(({ currentTeam }) => currentTeam.id);
  return (
    <View style={{ paddingVertical: 8 }}>
      <View style={s.head}>
        <Text role="heading" style={s.title}>
          {t('myTeams')}
        </Text>
        <IconButton icon="refresh" name={t('label.refresh')} color={drawerIcon} onPress={fetchMyTeams} />
      </View>
      {loading ? (
        <View style={{ height: 96 }}>
          <LoadingSpinner />
        </View>
      ) : (
        data.map((team) => (
          <SideMenuItem
            key={team.id}
            text={shortened(team.name)}
            icon={getSportIconName(team.sportId)}
            selected={team.id === current}
            onPress={() => onSwitch(team)}
          />
        ))
      )}
    </View>
  );
}

const useStyles = styles((colors) => ({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingLeft: 16, paddingRight: 4 },
  title: { flex: 1, fontSize: 14, fontWeight: '500', color: colors.drawerText },
}));
