/*
 * Joins the features' screen rows into one table and derives a type from it. Each feature exports
 * its rows as `screens`, hence the renaming on import. Where two features use the same route name,
 * the one spread later wins without a warning, so a new name must not be taken already; the rows
 * from loadScreen come first and yield to the others. The type then flows back to the navigation
 * code through the module declaration at the end, so a new feature needs just its import and its
 * spread.
 */
import { screens as account } from '@/screens/account';
import { screens as album } from '@/screens/album';
import { screens as appearance } from '@/screens/appearance';
import { screens as baseball } from '@/screens/baseball';
import { screens as calendar } from '@/screens/calendar';
import { screens as chat } from '@/screens/chat';
import { screens as equipment } from '@/screens/equipment';
import { screens as events } from '@/screens/events';
import { screens as followers } from '@/screens/followers';
import { screens as football } from '@/screens/football';
import { screens as generalSports } from '@/screens/generalSports';
import { screens as combatSports } from '@/screens/generalSports/combat';
import { screens as gifts } from '@/screens/gifts';
import { screens as guides } from '@/screens/guides';
import { screens as keepScore } from '@/screens/keepScore';
import { screens as lacrosse } from '@/screens/lacrosse';
import { screens as matchOffers } from '@/screens/matchOffers';
import { screens as members } from '@/screens/members';
import { screens as menu } from '@/screens/menu';
import { screens as notifications } from '@/screens/notifications';
import { screens as opponents } from '@/screens/opponents';
import { screens as posts } from '@/screens/posts';
import { screens as publishing } from '@/screens/publishing';
import { screens as reminders } from '@/screens/reminders';
import { screens as rewards } from '@/screens/rewards';
import { screens as score } from '@/screens/score';
import { screens as scores } from '@/screens/scores';
import { screens as stats } from '@/screens/stats';
import { screens as support } from '@/screens/support';
import { screens as teamInfo } from '@/screens/teamInfo';
import { screens as teams } from '@/screens/teams';
import { firstScreens } from './loadScreen';

/** The screen table: every feature's rows. */
export const screens = {
  ...firstScreens,
  ...account,
  ...album,
  ...appearance,
  ...baseball,
  ...calendar,
  ...chat,
  ...combatSports,
  ...equipment,
  ...events,
  ...football,
  ...generalSports,
  ...followers,
  ...gifts,
  ...guides,
  ...keepScore,
  ...lacrosse,
  ...matchOffers,
  ...members,
  ...menu,
  ...opponents,
  ...notifications,
  ...posts,
  ...publishing,
  ...reminders,
  ...support,
  ...score,
  ...scores,
  ...stats,
  ...rewards,
  ...teamInfo,
  ...teams,
};

export type Screens = typeof screens;
/**
 * Merges into the interface of that name in screenParams, which thereby knows the routes and their
 * types without importing this table. The module path and the interface name must match those used
 * there, or the two don't merge.
 */
declare module '@/navigation/screenParams' {
  interface ScreenTable extends Screens {}
}
