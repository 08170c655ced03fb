// Sharing through the system's share sheet, and the links that are shared.

import { GetFileShareUrlDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import type { EventRecord, NullInt64, ScoreRecord, TeamRecord } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { showSnackbar } from '@/components/feedback/snackbar';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { trackAttribution } from '@/platform/attribution';
import { logEvent } from '@/platform/logEvent';
import { type ShareContent, share } from '@/platform/share';
import { type SportFamily, sportFamily } from '@/sports/families';

/** Where the tap was, by the names that the activity records use. */
export interface TapOrigin {
  screen: string;
  component: string;
}
type Team = Pick<TeamRecord, 'id' | 'name'>;

/**
 * No slash is put between `shareURL` and the id, so the configured address has to end with one.
 */
export const inviteLinkOf = ({ id }: Pick<Team, 'id'>) => `${appConfig.shareURL}${id}/invite`;

/**
 * Goes through `shareInvitation`, so it is tracked as an invitation and not as a shared record.
 */
export const onPressShareInviteLink = (team: Team) =>
  shareInvitation({
    text: t('shareUrlInvitationMessage', { teamId: team.id, teamName: team.name }),
    link: inviteLinkOf(team),
    subject: t('welcomeToKolvane'),
  });

/** The text comes from the referral programme, with placeholders for the team's name and code. */
export const onPressShareReferralCode = (team: Pick<TeamRecord, 'name' | 'referralCode'>, shareText: string) =>
  shareInvitation({
    text: shareText.replace('TeamName', () => team.name).replace('ReferralCode', () => team.referralCode),
    subject: t('welcomeToKolvane'),
  });

/**
 * The address is part of the translated text here, so no separate `link` is passed.
 */
export const onPressInviteFollowerByUrl = (url: string, { name }: Pick<Team, 'name'>) =>
  shareInvitation({ text: t('inviteOptionsShare.message', { teamName: name, url }) });

/**
 * The fields of an event from which the result line and the title are made.
 */
type Game = Pick<EventRecord, 'title' | 'teamName' | 'scoreUs' | 'scoreOpponent' | 'opponent'>;
/**
 * Everything but the id may be missing. `{ id: 8 }` is enough, and the result then comes from the
 * event.
 */
type Score = { id: number } & Partial<Pick<ScoreRecord, 'sportId' | SportFamily['totals'][number]>>;

/** The event may have been loaded before the last change of its score. */
function scoreLine({ teamName, scoreUs, scoreOpponent, opponent }: Omit<Game, 'title'>, score: Score) {
  // Which two fields hold the totals depends on the sport, so they are looked up by name.
  const [us, them] = sportFamily(score).totals;
  // `Int64` may hold a number even when `Valid` is false, so it is read only after that check.
  const points = ({ Valid, Int64 }: NullInt64) => (Valid ? Int64 : 0);
  // `??` keeps a total of 0 from the score. With `||` a 0 would be replaced by the event's older
  // number.
  const result = `${score[us] ?? points(scoreUs)} - ${score[them] ?? points(scoreOpponent)}`;
  // A missing name leaves its space in place: without an opponent, 0 and 2 give "Tigers 0 - 2 "
  // with a space at the end.
  return `${teamName ?? ''} ${result} ${opponent?.name ?? ''}`;
}
/** A game with a picture of its score. Only public games get a link. */
const scoreOf = (game: Game, score: Score, picture: string, link = ''): ShareContent => {
  const line = scoreLine(game, score);
  // `||` and not `??`, because an event without a title may hold an empty string. The result line
  // then serves as title and subject too.
  const title = game.title || line;
  // `link` is joined on without a separator, so it must bring its own line break, as the result of
  // `pageOf` does.
  return { text: line + link, picture, title, subject: title };
};

export async function onPressShareTeamHomePageScore(event: Game, score: Score, picture: string, tap: TapOrigin) {
  // The tap is counted after the sheet has closed, and not if the user cancelled.
  if (await shareRecord('score', score.id, scoreOf(event, score, picture))) logTap(tap, 'ShareTeamHomePageScore');
}

/**
 * Unlike the other score share, this can add a link to the score's page, and it counts no tap.
 */
export const onPressShareFormation = (
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  event: Game,
  score: Score,
  picture: string,
) => shareRecord('score', score.id, scoreOf(event, score, picture, pageOf(team, `scores/${score.id}`)));

export const onPressShareTeamHomePageEvent = async (
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  { id, title, content }: Pick<EventRecord, 'id' | 'title' | 'content'>,
  picture: string,
  tap: TapOrigin,
) => {
  // For a public team with id 7 and event 5, the text is the title, a blank line, the content, and
  // on a new line the address ending in "7/events/5". For other teams it ends after the content.
  const text = titled(title, content) + pageOf(team, `events/${id}`);
  if (await shareRecord('event', id, { text, picture, title, subject: title })) logTap(tap, 'ShareTeamHomePageEvent');
};

type FenwixEvent = Pick<EventRecord, 'id' | 'title' | 'messageToFollowers' | 'fenwixTeamEventDetailURL'>;

/** Shares the followers' page of an event or of its score. */
export const onPressShareFenwixEvent = async (event: FenwixEvent, tap: TapOrigin, isScore = false) => {
  const { id, title, messageToFollowers, fenwixTeamEventDetailURL } = event;
  const content = { text: titled(title, messageToFollowers), link: fromApp(fenwixTeamEventDetailURL) };
  // Logged as an event with the event's id even when its score is shared. `isScore` changes just
  // the target of the tap.
  const isShared = await shareRecord('event', id, { ...content, title, subject: title });
  if (isShared) logTap(tap, isScore ? 'ShareFenwixScore' : 'ShareFenwixEvent');
};

/** Asks which page to share if there are two. */
export function onPressShareScore(
  event: Game & FenwixEvent & WithPublishLevel,
  score: Score,
  takePicture: TakePicture,
  tap: TapOrigin,
) {
  // The picture is taken once the team's own page is chosen, so choosing the followers' page
  // doesn't wait for one.
  return choosePage(
    event,
    () => withPicture(takePicture, (picture) => onPressShareTeamHomePageScore(event, score, picture, tap)),
    () => onPressShareFenwixEvent(event, tap, true),
  );
}
export function onPressShareEvent(
  team: Pick<TeamRecord, 'id' | 'teamType'>,
  event: FenwixEvent & WithPublishLevel & Pick<EventRecord, 'content'>,
  takePicture: TakePicture,
  tap: TapOrigin,
) {
  // The same event serves both pages: the team's page uses `content`, the followers' page
  // `messageToFollowers`.
  return choosePage(
    event,
    () => withPicture(takePicture, (picture) => onPressShareTeamHomePageEvent(team, event, picture, tap)),
    () => onPressShareFenwixEvent(event, tap),
  );
}
type WithPublishLevel = Pick<EventRecord, 'publishLevel'>;
/**
 * `ours` shares the team's own page, `followers` the public one.
 */
function choosePage({ publishLevel }: WithPublishLevel, ours: () => unknown, followers: () => unknown) {
  // Returns the promise of the share, so a caller can wait for it. When the sheet is shown
  // instead, the call returns at once and the chosen item runs later. A missing level also leads
  // to the sheet.
  if (publishLevel === 'private') return ours();
  showActionSheet(t('eventSharingURL.title'), [
    { text: t('eventSharingURL.website'), run: ours },
    { text: t('eventSharingURL.fenwix'), run: followers },
  ]);
}

/**
 * May return `undefined` instead of a promise. Awaiting it works either way.
 */
type TakePicture = () => Promise<string> | undefined;
/**
 * Belongs to the module and not to a component, so scores and events on all screens share this one
 * lock.
 */
let isTaking = false;

/** Taking a picture lasts up to a second. What is pressed again meanwhile is shared once. */
async function withPicture(takePicture: TakePicture, run: (picture: string) => unknown) {
  if (isTaking) return;
  // Set before the first `await`, so no other press can run between the check and this line.
  isTaking = true;
  const picture = await takePicture();
  // Released before `run`, as the lock covers the taking of the picture and not the time that the
  // share sheet is open.
  isTaking = false;
  // Without a picture the share goes on with an empty string in its place.
  return run(picture ?? '');
}

/** Shares an album photo or video by a link that the server creates. */
export async function onPressShareFile(
  { id, title, description }: { id: string; title?: string; description?: string },
  tap: TapOrigin,
) {
  // A failed request is turned into `undefined`, and the press then ends without a share or a
  // counted tap.
  const url = await request(GetFileShareUrlDocument, { fileId: id }).catch(() => undefined);
  if (!url) return;
  // Counted as soon as the link is there, before the sheet opens, so a cancelled share counts too.
  logTap(tap, 'ShareVideo');
  await shareAndReport({
    text: titled(title, description && `${description}\n`),
    link: fromApp(url.getFileShareURL),
    title,
    subject: title,
  });
}

export async function onPressShareGiftRequest(title: string, text: string, tap: TapOrigin) {
  if (await shareAndReport({ title, text })) logTap(tap, 'ShareGiftRequest');
}

/**
 * The blank line belongs to the title: "Final" and "Come!" are set apart by it, while a text
 * without a title stands alone. The defaults keep the word "undefined" out of the text.
 */
const titled = (title = '', text = '') => (title && `${title}\n\n`) + text;
/**
 * An empty address stays empty, instead of becoming a link that consists of the origin alone.
 */
const fromApp = (address: string) => address && `${address}?origin=kolvane-app`;
/**
 * Starts with a line break because callers append it to a text. Teams that aren't public get an
 * empty string, so callers can append it without a check.
 */
const pageOf = ({ id, teamType }: Pick<TeamRecord, 'id' | 'teamType'>, page: string) =>
  teamType === 'public' ? `\n ${appConfig.shareURL}${id}/${page}` : '';

/**
 * Nobody waits for the activity record, so it can't hold up the share.
 */
const logTap = ({ screen, component }: TapOrigin, target: string) =>
  void addUserActivity(screen, component, target, ActionType.Tap);

/** Shares, and says what a browser without a share sheet has done instead. */
export async function shareAndReport(content: ShareContent) {
  // Without a result, as after a closed sheet, neither message is shown and the caller gets
  // `undefined`.
  const result = await share(content);
  if (result?.method === 'copied') showSnackbar('label.copied');
  if (result?.method === 'savedAndCopied') showSnackbar('label.savedAndCopied');
  return result;
}

/**
 * Exported so that invitations sent in other ways can be counted in the same two places.
 */
export function trackInvitation(method: string) {
  logEvent('invite', { method });
  trackAttribution('INVITE');
}

async function shareInvitation(content: ShareContent) {
  const sent = await shareAndReport(content);
  // An invitation counts when the chosen target is known. A completed share without one is not
  // tracked.
  if (sent?.target) trackInvitation(sent.target);
}

/** Shares an event or a score, and resolves with whether the user completed it. */
async function shareRecord(type: 'event' | 'score', id: number, content: ShareContent) {
  const sent = await shareAndReport(content);
  // No result means not completed, and the callers then leave the tap uncounted.
  if (!sent) return false;
  // The share event names its target, so it is skipped when there is none. The attribution and the
  // `true` below don't depend on it.
  if (sent.target) logEvent('share', { content_type: type, item_id: String(id), method: sent.target });
  trackAttribution('SHARE');
  return true;
}
