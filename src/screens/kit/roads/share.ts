// What people send out of the app, and the addresses that lead others to it.
import { GetFileShareUrlDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord, NullInt64, TeamRecord } from '@/api/records';
import { choose, snackbar } from '@/components/ask';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { type Shared, share } from '@/platform/share';

/** Where the tap was, for those who count it. */
interface Tap {
  screen: string;
  component: string;
}
type Team = Pick<TeamRecord, 'id' | 'name'>;

/**
 * The id is joined on directly, so `shareURL` has to end with its own slash.
 */
export const inviteLinkOf = ({ id }: Pick<Team, 'id'>) => `${appConfig.shareURL}${id}/invite`;

/**
 * Passes no tap, so `send` records no activity for it.
 */
export const onPressShareInviteLink = (team: Team) =>
  send({
    text: t('shareUrlInvitationMessage', { teamId: team.id, teamName: team.name }),
    link: inviteLinkOf(team),
    subject: t('welcomeToKolvane'),
  });

/** The text is that of the referral programme, which names what belongs into it. */
export const onPressShareReferralCode = (team: Pick<TeamRecord, 'name' | 'referralCode'>, shareText: string) =>
  send({
    text: shareText.replace('TeamName', () => team.name).replace('ReferralCode', () => team.referralCode),
    subject: t('welcomeToKolvane'),
  });

export const onPressInviteFollowerByUrl = (url: string, { name }: Pick<Team, 'name'>) =>
  send({ text: t('inviteOptionsShare.message', { teamName: name, url }) });

type Game = Pick<EventRecord, 'title' | 'teamName' | 'scoreUs' | 'scoreOpponent' | 'opponent'>;

export function scoreLine({ teamName, scoreUs, scoreOpponent, opponent }: Omit<Game, 'title'>) {
  // A score that isn't set counts as 0. With 'Reds', a valid 3, an unset opponent score and the
  // opponent 'Blues', the line reads 'Reds 3 - 0 Blues'.
  const points = ({ Valid, Int64 }: NullInt64) => (Valid ? Int64 : 0);
  return `${teamName ?? ''} ${points(scoreUs)} - ${points(scoreOpponent)} ${opponent?.name ?? ''}`;
}
/** The game with a picture of its score; a link only to what everybody may see. */
const scoreOf = (game: Game, picture: string, link = ''): Shared => {
  const line = scoreLine(game);
  // An empty title falls back to the score line, so title and subject aren't blank.
  const title = game.title || line;
  return { text: line + link, picture, title, subject: title };
};

export const onPressShareTeamHomePageScore = (event: Game, picture: string, tap: Tap) =>
  send(scoreOf(event, picture), tap, 'ShareTeamHomePageScore');

export const onPressShareFormation = (
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  event: Game,
  score: { id: number },
  picture: string,
) => send(scoreOf(event, picture, pageOf(team, `scores/${score.id}`)));

export const onPressShareTeamHomePageEvent = (
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  { id, title, content }: Pick<EventRecord, 'id' | 'title' | 'content'>,
  picture: string,
  tap: Tap,
) => {
  // For title 'Final', content 'Bring water', event 5 and a public team 12, this is 'Final', a
  // blank line, 'Bring water', then on a new line the team's address ending in '12/events/5'. For
  // a team that isn't public, the last line is left out.
  const text = titled(title, content) + pageOf(team, `events/${id}`);
  return send({ text, picture, title, subject: title }, tap, 'ShareTeamHomePageEvent');
};

type FenwixEvent = Pick<EventRecord, 'title' | 'messageToFollowers' | 'fenwixTeamEventDetailURL'>;

/** The page that followers see, of an event or of its score. */
export const onPressShareFenwixEvent = (event: FenwixEvent, tap: Tap, isScore = false) => {
  const { title, messageToFollowers, fenwixTeamEventDetailURL } = event;
  // Here the address travels as `link`, apart from the text, unlike the team's own pages, whose
  // address is part of the text.
  const content = { text: titled(title, messageToFollowers), link: fromApp(fenwixTeamEventDetailURL) };
  return send({ ...content, title, subject: title }, tap, isScore ? 'ShareFenwixScore' : 'ShareFenwixEvent');
};

/** Asks which page shall be shared, where there are two. */
export function onPressShareScore(event: Game & FenwixEvent & Levelled, picture: string, tap: Tap) {
  choosePage(
    event,
    () => onPressShareTeamHomePageScore(event, picture, tap),
    () => onPressShareFenwixEvent(event, tap, true),
  );
}
export function onPressShareEvent(
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  event: FenwixEvent & Levelled & Pick<EventRecord, 'id' | 'content'>,
  picture: string,
  tap: Tap,
) {
  choosePage(
    event,
    () => onPressShareTeamHomePageEvent(team, event, picture, tap),
    () => onPressShareFenwixEvent(event, tap),
  );
}
type Levelled = Pick<EventRecord, 'publishLevel'>;
function choosePage({ publishLevel }: Levelled, ours: () => unknown, followers: () => unknown) {
  // A private event skips the question and shares the team's version at once. At any other level
  // nothing is shared until one of the two is chosen.
  if (publishLevel === 'private') return ours();
  choose(t('eventSharingURL.title'), [
    { text: t('eventSharingURL.website'), run: ours },
    { text: t('eventSharingURL.fenwix'), run: followers },
  ]);
}

/** A photo or video of the album, by an address that the server makes for it. */
export async function onPressShareFile(
  { id, title, description }: { id: string; title?: string; description?: string },
  tap: Tap,
) {
  // A failed request becomes undefined, and the function then ends quietly: nothing is shared and
  // no tap is recorded.
  const url = await request(GetFileShareUrlDocument, { fileId: id }).catch(() => undefined);
  if (!url) return;
  // Recorded before sharing, so it counts even if the user then backs out. `send` gets no tap
  // below, or the same one could be counted twice.
  note(tap, 'ShareVideo');
  await send({
    text: titled(title, description && `${description}\n`),
    link: fromApp(url.getFileShareURL),
    title,
    subject: title,
  });
}

export const onPressShareGiftRequest = (title: string, text: string, tap: Tap) =>
  send({ title, text }, tap, 'ShareGiftRequest');

/**
 * The blank line belongs to the title: 'Final' with no text gives 'Final' and two line breaks,
 * while a text without a title stays as it is.
 */
const titled = (title = '', text = '') => (title && `${title}\n\n`) + text;
/**
 * An empty address stays empty instead of turning into a bare query. The address must not have a
 * query yet, as this adds the '?'.
 */
const fromApp = (address: string) => address && `${address}?origin=kolvane-app`;
/**
 * Brings its own line break, so callers append it directly to their text. Gives an empty string
 * unless the team is public.
 */
const pageOf = ({ id, teamType }: Pick<TeamRecord, 'id' | 'teamType'>, page: string) =>
  teamType === 'public' ? `\n ${appConfig.shareURL}${id}/${page}` : '';

const note = ({ screen, component }: Tap, target: string) =>
  void addUserActivity(screen, component, target, ActionType.Tap);

async function send(content: Shared, tap?: Tap, target?: string) {
  const result = await share(content);
  if (result?.method === 'copied') snackbar('label.copied');
  // Counts a tap only once `share` has given a result, and only for callers that pass both tap and
  // target.
  if (result && tap && target) note(tap, target);
}
