// The two pages that are compared, and how to tell that one of their screens shows its content.
import type { Content } from './pageHelpers.ts';

export interface Site {
  path: string;
  /** Who is signed in. Default: Ann. */
  email?: string;
  home: Content;
  events: Content;
  settings: Content;
}

export const app: Site = {
  path: '',
  home: { selector: '[role=heading]', text: 'Upcoming Events' },
  events: { selector: '[role=heading][aria-label]' }, // a day of the agenda
  settings: { selector: '[role=button]', text: 'Team Settings' },
};

export const baselineRow = (name: string): Content => ({ selector: '[dir=auto]', text: `${name} row` });

export const baseline: Site = {
  path: 'baseline/index.html',
  home: baselineRow('Home'),
  events: baselineRow('Events'),
  settings: baselineRow('Settings'),
};

/** Further screens of the app. */
export const appScreens = {
  settings: app.settings,
  teamMembers: { selector: '[role=button]', text: 'Ann Baker' },
  scores: { selector: '[role=heading]', text: 'Tournament' },
  score: { selector: '[role=tab]', text: 'Recap' },
  scoreResult: { selector: '[data-testid=scorePreview]', mayBeBusy: true },
  eventList: { selector: '[role=switch][aria-label^=Like]' },
  event: { selector: '[aria-label=Share]' },
  albumFiles: { selector: '[role=button][aria-label^=photo]' },
  posts: { selector: '[role=switch][aria-label^=Like]' },
} satisfies Record<string, Content>;
