/*
 * Puts the side menu together: the header, then either the user's teams with the rows to join
 * another, or the sections filtered for this user. The store decides which of the two is shown.
 * The header and the list of teams share `switchTo`, the rows share `open`, and both close the
 * drawer.
 */
import { type ComponentRef, Fragment, useEffect, useRef, useState } from 'react';
import type { TeamRecord } from '@/api/records';
import { storage } from '@/api/storage';
import { CustomDivider } from '@/components/layout/CustomDivider';
import { ScrollView } from '@/components/layout/ScrollView';
import { useIsLate } from '@/navigation/latePlaces';
import { useStore } from '@/store/kit/hooks';
import { debounceLeading } from '@/utils/debounceLeading';
import { useHost, useNavigator } from '../host/HostContext';
import { MenuHeader } from './MenuHeader';
import { MenuSection } from './MenuSection';
import { joinRows, menuUserOf, type SideMenuRow, sections } from './menuRows';
import { TeamList } from './TeamList';

const TOUR_STEP = 'isShownDrawerCoachMarks';

/** The side menu: the user's teams, and the screens that have no tab. */
export function SideMenu() {
  const { store, closeDrawer } = useHost();
  const navigator = useNavigator();
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const known = useStore(menuUserOf);
  const isReferralLate = useIsLate(known.canRefer); // it would push the other rows away, so it waits for the next opening
  const user = { ...known, canRefer: known.canRefer && !isReferralLate };
  const isList = useStore(({ myTeams, currentTeam }) => !myTeams.hidden && !!currentTeam.id);
  const isTour = useStore(({ coachmarks }) => coachmarks.isCoachMarks);
  const { actions, getState } = store;

  // The first tour points at the settings row, which may be scrolled out of view.
  useEffect(() => {
    // The stored flag makes the scroll happen for the first tour only, also after a restart.
    if (!isTour) return;
    storage.get(TOUR_STEP).then((isSeen) => {
      if (isSeen) return;
      scroller.current?.scrollToEnd();
      void storage.save(TOUR_STEP, true);
    });
  }, [isTour]);

  // The current team is read at the time of the tap. Tapping that same team skips the change but
  // still closes the drawer.
  const switchTo = (team: TeamRecord) => {
    if (team.id !== getState().currentTeam.id) void actions.setCurrentTeamIfNeeded(team);
    closeDrawer();
  };
  // Created once by the state's initializer, so what the debounce remembers between two taps
  // survives a render.
  const [open] = useState(() =>
    debounceLeading(({ open: to, badge }: SideMenuRow, isSeen: boolean) => {
      if (typeof to === 'function') to(navigator, actions);
      else void navigator.push(to);
      closeDrawer();
      if (!badge || !isSeen) return;
      actions.hideItemBadge(badge);
      void actions.setShownItemBadge(badge);
    }),
  );
  // Filtering can leave a section empty, and it is then dropped along with its divider. Somebody
  // without a team, for instance, loses the referral section.
  const shown = isList ? [joinRows] : sections.map((rows) => rows.filter(({ isFor }) => !isFor || isFor(user)));

  return (
    <ScrollView ref={scroller} contentContainerStyle={{ paddingBottom: 32 }}>
      <MenuHeader onSwitch={switchTo} />
      {isList && <TeamList onSwitch={switchTo} />}
      {shown
        .filter(({ length }) => length)
        .map((rows, i) => (
          <Fragment key={rows[0]?.text}>
            {(i > 0 || isList) && <CustomDivider />}
            <MenuSection rows={rows} onOpen={open} />
          </Fragment>
        ))}
    </ScrollView>
  );
}
