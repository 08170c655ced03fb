export const appConstants = {
  GQLNetworkStatus: { LOADING: 1, SET_VARIABLES: 2, FETCH_MORE: 3, REFETCH: 4, POLL: 6, READY: 7, ERROR: 8 },
  /** Milliseconds that a request may take, or an upload may go without progress. */
  TIMEOUT: 30000,
  /**
   * Milliseconds in which the same as in a save without a reply counts as that, entered again. The same words may be news
   * again a day later.
   */
  ENTERED_AGAIN_TIME: 3_600_000,
  /** Milliseconds in which the server should tell whether it has what a save has sent. */
  LOOK_UP_TIMEOUT: 5000,
  /** Milliseconds after which a deletion that has failed is sent again by itself. Its message can be read until then. */
  REPEAT_DELAY: 4000,
  /** Milliseconds after which it is only sent again by its "Retry". */
  MAX_REPEAT_TIME: 300_000,
  /** Milliseconds after which a page that couldn't be updated is loaded again by itself. Each further time it is twice as long. */
  RELOAD_DELAY: 2000,
  MAX_RELOAD_DELAY: 16_000,
  /** Milliseconds after a tap in which a goal or result is sent again and again before the scorer is told that it isn't saved. */
  REPEAT_TIME: 40_000,
  /** Milliseconds after which a covered form says why it is still being saved. */
  SLOW_SAVE: 5000,
  /** Milliseconds in which equal plays by two scorers are one and the same play, so that none is missing. */
  SAME_PLAY_TIME: 2000,
  /** Milliseconds that a screen may wait for its ads. */
  AD_TIMEOUT: 1500,
  /** Milliseconds in which the server should have opened a match's chat room. */
  CHAT_ROOM_TIMEOUT: 10000,
  /** The keys are in the order in which pickers list them. */
  Weekdays: { sunday: 6, monday: 0, tuesday: 1, wednesday: 2, thursday: 3, friday: 4, saturday: 5 },
  MenuUpdate: { HUMBURGER_MENU_ICON: '2021-12-01 10:00:00' },
  /** Milliseconds during which a second tap on the same control is ignored, or on a screen that the first has opened. */
  DOUBLE_TAP_DELAY: 300,
  /** Milliseconds after which a page of a game's score looks for what others have entered. */
  LIVE_SCORE_INTERVAL: 5000,
  /** The same for the game's MVPs, which the score's reply doesn't hold. */
  LIVE_MVP_INTERVAL: 60_000,
  /** Milliseconds in which also a slow phone has drawn the home screen. What it doesn't need is loaded after that. */
  DRAWING_TIME: 100,
} as const;
