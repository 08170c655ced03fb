/** An init script for a page: marks the welcome pages, coach marks, prompts and the menu's badge as seen. */
export function introduced() {
  for (const key of [
    'WELCOME_EVENTS',
    'WELCOME_SCORES',
    'WELCOME_ALBUM',
    'WELCOME_INVITE_FOLLOWER',
    'isShownMatchOfferTutorial',
    'isShownCoachMarks',
  ])
    localStorage.setItem(key, 'true');
  localStorage.setItem('isShownSetNotificationModal', 'true');
  localStorage.setItem('isShownEventCoachMarks', '"ALL_SHOWN"');
  localStorage.setItem('humburgerMenuIcon', '"2021-12-01 10:00:00"');
}
