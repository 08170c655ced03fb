/** For a page's start: the phone of somebody who knows the app. No welcome covers it, and its menu has nothing new. */
export function introduced() {
  for (const key of ['WELCOME_EVENTS', 'WELCOME_SCORES', 'WELCOME_ALBUM', 'isShownCoachMarks'])
    localStorage.setItem(key, 'true');
  localStorage.setItem('isShownEventCoachMarks', '"ALL_SHOWN"');
  localStorage.setItem('humburgerMenuIcon', '"2021-12-01 10:00:00"');
}
