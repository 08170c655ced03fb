import { useRef, useState } from 'react';
import { isGone } from '@/api/errors';
import { ErrorView } from '@/components/feedback/ErrorView';
import { HasNoticeAboveContext, LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { openMenu } from '@/components/menus/menu';
import { TabPages } from '@/components/tabs/TabPages';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { usePreload } from '@/navigation/Embedded';
import { useOnFocus } from '@/navigation/focus';
import { useIsLate, useIsOpening } from '@/navigation/latePlaces';
import { loadScore } from '@/navigation/openers/openScore';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useFreshPeriod } from '@/screens/shared/scoreEntries/PeriodTabs';
import { HasTopBarContext } from '@/screens/shared/scores/ScorePageButtons';
import { useOtherScorers } from '@/screens/shared/scores/useOtherScorers';
import { useOwnScore } from '@/screens/shared/scores/useOwnScore';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import { type LoadedScore, textIfLacking } from '@/store/scores/scoreSlice';
import { currentEventId } from '@/store/shared/paths';
import { ScorePreview } from './ScorePreview';
import { scoreMenuItems } from './scoreMenuItems';
import { scorePages } from './scorePages';

interface ScoreParams {
  /** The game's event. Default: the current one. */
  gameId?: number;
  /** Links and pushes know only this. */
  scoreId?: number;
  /** Opens on the recap. */
  needShowScoreReportTab?: boolean;
}

/** A game's score, in pages. */
export const Score: Screen<ScoreParams> = (props) => {
  const { getState, route } = props;
  const [gameId, setGameId] = useState(route.gameId ?? (route.scoreId ? 0 : currentEventId(getState())));
  const foundGameId = useStore(({ score }) => (score.data && score.data.id === route.scoreId ? score.data.gameId : 0));
  if (!gameId && foundGameId) setGameId(foundGameId);
  return gameId ? <ScoreOfGame {...props} gameId={gameId} /> : <ScoreById {...props} />;
};

/** Shown until the reply says which game the score belongs to. */
function ScoreById({ actions, getState, route: { scoreId = 0 } }: ScreenProps<ScoreParams>) {
  const error = useStore(({ score }) => (score.loading ? undefined : score.error));
  const load = () => actions.fetchScoreById(scoreId);
  // The link has started the first load, which a game that is opened over this screen cancels.
  const wasInView = useRef(false);
  useOnFocus(() => {
    if (wasInView.current || getState().score.subject) load();
    wasInView.current = true;
  });
  return error ? <ErrorView error={error} buttonText="retry" handleOnPress={load} /> : <LoadingSpinner />;
}

function ScoreOfGame({ gameId, ...props }: ScreenProps<ScoreParams> & { gameId: number }) {
  const { score, placeholder } = useOwnScore(props, gameId, props.route.scoreId);
  useFreshPeriod(props.navigator);
  // Otherwise the page's code would load after the score, and the preview would give way to a spinner.
  usePreload(sportFamily(props.getState().currentTeam).matchupPage ?? 'Score', 0);
  const reloadError = useStore(
    (s) => [s.score, s.playerGeneralStats].find((it) => it.subject === gameId && !it.loaded && !it.loading)?.error,
  );
  const text = useStore(textIfLacking);
  const load = () => loadScore(props, gameId, score?.id);
  // Its tabs and MVPs then have their usual places.
  const isLoading = useStore((s) => [s.playerGeneralStats, s.gameMvp].some((it) => it.loading && !it.loaded));
  const isOpening = useIsOpening(isLoading, !!score);
  // Kept here, because the pages unmount while the store holds another game's score.
  const [shownId, setShownId] = useState(props.route.needShowScoreReportTab ? 'recap' : 'matchup');
  if (!score || isOpening)
    return (
      <>
        <ScorePreview gameId={gameId} />
        {placeholder ?? <LoadingSpinner />}
      </>
    );
  if (isGone(reloadError)) return <ErrorView error={reloadError} buttonText="retry" handleOnPress={load} />;
  const hasFailed = !!(text || reloadError);
  return (
    <>
      {hasFailed && <LoadFailedNotice error={reloadError} text={text} onRetry={load} />}
      <HasNoticeAboveContext value={hasFailed}>
        <ScorePages {...props} score={score} shownId={shownId} onShow={setShownId} />
      </HasNoticeAboveContext>
    </>
  );
}

interface ScorePagesProps extends ScreenProps {
  score: LoadedScore;
  shownId: string;
  onShow: (pageId: string) => void;
}

function ScorePages({ score, shownId, onShow, ...props }: ScorePagesProps) {
  const { actions, getState, route } = props;
  useOtherScorers(() => {
    const { loaded, error } = getState().gameMvp; // neither in a sport without MVPs
    return !!(loaded || error) && actions.fetchGameMvps(score.gameId);
  }, appConstants.LIVE_MVP_INTERVAL);
  const hasPlayerStats = useStore(
    ({ playerGeneralStats: { subject, data } }) => subject === score.gameId && !!data[0]?.stats.length,
  );
  const isStatsReplyIn = useStore(
    ({ playerGeneralStats: { subject, loaded, error } }) => subject === score.gameId && (loaded || !!error),
  );
  // A tab that comes late takes the last place. It is kept free while the reply is awaited, and after a late one.
  const usualPages = scorePages(score, hasPlayerStats);
  const isLate = useIsLate(usualPages.some(({ id }) => id === 'stats'));
  const isReplyLate = useIsLate(isStatsReplyIn);
  const pages = [...usualPages].sort((a, b) => Number(isLate && a.id === 'stats') - Number(isLate && b.id === 'stats'));
  const expected = isReplyLate
    ? scorePages(score, true).find(({ id }) => !pages.some((page) => page.id === id))
    : undefined;
  const shown = Math.max(
    pages.findIndex(({ id }) => id === shownId),
    0,
  );
  const isSaved = !score.new && !!score.id;
  useTopBar({ onPressMenu: () => openMenu(scoreMenuItems(props, score)) });

  const contents = pages.map(({ id, title, Page }, i) => ({
    id,
    title: t(title),
    content: (
      <HasTopBarContext value={isSaved && i === shown}>
        <Page {...props} score={score} />
      </HasTopBarContext>
    ),
  }));
  // At the wizard's end a new baseball game still has to be set up, and has nothing for the other pages.
  if (route.name === 'baseballScore' && score.new) return contents[0]!.content;
  return (
    <TabPages
      pages={contents}
      first={shown}
      isLocked={!sportFamily(score).hasInnings}
      expected={expected && t(expected.title)}
      onShow={(index) => onShow(pages[index]!.id)}
    />
  );
}
