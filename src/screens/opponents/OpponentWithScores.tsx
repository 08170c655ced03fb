/*
 * Lays out an opponent's page with a header for the sport's icon, the name and the description,
 * and the results below it. The current team's sport decides whether the results fill the rest
 * alone or share it with a second tab of members. Nothing is requested here: results and members
 * get the opponent and the screen context and start their own loads.
 */
import { Text, View } from 'react-native';
import type { OpponentRecord } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { CustomDivider } from '@/components/layout/CustomDivider';
import { ScrollView } from '@/components/layout/ScrollView';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { sportFamily } from '@/sports/families';
import { getSportIconName } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { OpponentMembers } from './OpponentMembers';
import { OpponentResults } from './OpponentResults';

/** An opponent with the team's results against it, and its members where the sport records them. */
export function OpponentWithScores({ opponent, ...context }: { opponent: OpponentRecord } & ScreenContext) {
  const s = useStyles();
  // A team without a sport counts as 0, so both lookups below get a number.
  const sportId = useStore(({ currentTeam }) => currentTeam.sportId ?? 0);
  // Built once for both branches, so the tabbed and the plain page show the same results.
  const results = <OpponentResults opponent={opponent} {...context} />;
  return (
    <View style={s.page}>
      <View style={s.header}>
        <Avatar icon={getSportIconName(sportId)} size={50} />
        <View style={s.texts}>
          <Text role="heading" style={s.name}>
            {opponent.name}
          </Text>
          {opponent.description ? (
            <ScrollView style={s.descriptionBox}>
              <Text style={s.description}>{opponent.description}</Text>
            </ScrollView>
          ) : null}
        </View>
      </View>
      {sportFamily({ sportId }).hasOpponentMembers ? (
        <>
          <CustomDivider />
          <TabPages
            pages={[
              { title: t('baseballStats'), content: results },
              { title: t('members'), content: <OpponentMembers opponentId={opponent.id} {...context} /> },
            ]}
          />
        </>
      ) : (
        results
      )}
    </View>
  );
}

/**
 * In `header`, `flexDirection` comes after the spread of `column` and so wins over any value
 * there. `texts` takes the width left by the icon, which makes a long name wrap. The description
 * scrolls beyond 90, which is four and a half of its 20-high lines.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  header: {
    ...column,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    padding: 16,
    backgroundColor: colors.content,
  },
  texts: { flex: 1, gap: 2 },
  name: { fontSize: 18, lineHeight: 24, fontWeight: '700', color: colors.primaryText },
  descriptionBox: { flexGrow: 0, maxHeight: 90 }, // a long one must leave room for the results
  description: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
