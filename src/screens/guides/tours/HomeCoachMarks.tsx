/*
 * Builds the marks of the home tour from the current team and hands them to `CoachMarks`, which
 * goes through them in order. The sport, the number of members and the presence of
 * `onPressAddEvent` decide which are included.
 */
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import type { Frame } from '@/screens/shared/guides/coachMarkTarget';
import { isOtherSport } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { type CoachMark, CoachMarks } from './CoachMarks';

const ICON = 56;

/** The frame of one tab within the tab bar. */
const tab =
  (index: number, count: number) =>
  (bar: Frame): Frame => {
    // Centres the icon in its share of the bar. With a bar 400 wide at x 0 and 5 tabs, each gets
    // 80, so tab 1 starts at 80 + 12 = 92.
    const width = bar.width / count;
    return { x: bar.x + index * width + (width - ICON) / 2, y: bar.y, width: ICON, height: ICON };
  };

/** The home screen's tour, for a user's first team. */
export const HomeCoachMarks: Screen<{ onPressAddEvent?: () => unknown }> = ({
  actions,
  navigator,
  route: { onPressAddEvent },
}) => {
  const team = useStore(({ currentTeam }) => currentTeam);
  const tabs = [
    'scheduleExplain',
    ...(isOtherSport(team.sportId ?? 0) ? [] : (['scoresExplain'] as const)),
    'statsExplain',
    'albumExplain',
  ] as const;
  // An unknown count is taken as 0, so the user counts as alone.
  const isAlone = (team.membersCount ?? 0) < 2;
  // The bar's tab 0 has no mark, hence `i + 1`. The drawer must be opened before its settings row
  // can be measured.
  const marks: readonly CoachMark[] = [
    { tooltip: 'todoListExplain', target: 'todosButton' },
    ...tabs.map((tooltip, i) => ({ tooltip, target: 'tabBar' as const, part: tab(i + 1, tabs.length + 1) })),
    { tooltip: 'drawerExplain', target: 'drawerButton', okEnable: false, onPressMark: navigator.openDrawer },
    { tooltip: 'settingsExplain', target: 'settingsRow', isRow: true, onPressOK: navigator.closeDrawer },
    ...(isAlone || !onPressAddEvent
      ? []
      : [
          {
            tooltip: 'addEventExplain',
            target: 'addEventButton',
            endModal: true,
            onPressMark: onPressAddEvent,
          } as const,
        ]),
  ];
  return (
    <CoachMarks
      congratsText={t(isAlone ? 'congratsTeamCreated' : 'congratsTeamTakePartIn', { teamName: team.name ?? '' })}
      coachMarks={marks}
      onClose={actions.hideCoachMarks}
      onClosed={navigator.dismissOverlay}
    />
  );
};
