/*
 * Decides which tabs a score has and in what order, and gives the component of each. The caller
 * passes the score and whether there are player stats, gets a list of ids, titles and components,
 * and renders these with the screen's props and the score. Pages of other features are reached by
 * name through `Embedded`, which gets the screen's props without the score.
 */
import { type ReactNode, useRef } from 'react';
import type { TextKey } from '@/i18n/t';
import { Embedded } from '@/navigation/Embedded';
import type { ScreenProps } from '@/navigation/screen';
import type { PlainComponent } from '@/navigation/screenParams';
import { ScorePageButtons } from '@/screens/shared/scores/ScorePageButtons';
import { ScorePictureContext } from '@/screens/shared/scores/ScorePicture';
import { onPressShareScore } from '@/screens/shared/sharing/share';
import { sportFamily } from '@/sports/families';
import { isRelatedBasketBallSport } from '@/sports/sports';
import type { LoadedScore } from '@/store/scores/scoreSlice';
import { Lineups } from './Lineups';
import { Recap } from './Recap';

export type ScorePageProps = ScreenProps & { score: LoadedScore };
interface ScorePage {
  id: string;
  title: TextKey;
  Page: (props: ScorePageProps) => ReactNode;
}

/** The page of the team's sport. It marks what is shared with `ScorePicture`. */
function Matchup({ score, ...props }: ScorePageProps) {
  // Holds the function that makes the picture. It is null until something below
  // `ScorePictureContext` sets it, and sharing then passes on undefined instead of a picture.
  const picture = useRef<() => Promise<string>>(null);
  const { matchupPage } = sportFamily(score);
  if (!matchupPage) return <ScorePageButtons />;
  const share = () => {
    const tap = { screen: 'score', component: 'components/scores/score/NavBar/Button' };
    onPressShareScore(props.getState().event.data, score, () => picture.current?.(), tap);
  };
  return (
    <ScorePictureContext value={picture}>
      <ScorePageButtons buttons={['share']} onPressShare={share} />
      <Embedded {...props} component={matchupPage} />
    </ScorePictureContext>
  );
}

/** Another feature's page. The formations page renders its own buttons. */
const embedded =
  (component: PlainComponent, hasOwnButtons = false) =>
  ({ score: _, ...props }: ScorePageProps) => (
    <>
      {!hasOwnButtons && <ScorePageButtons />}
      <Embedded {...props} component={component} />
    </>
  );

/**
 * Two pages have the id `stats`, which works because `scorePages` puts at most one of them in a
 * list. `Media` can be used above its declaration because function declarations are hoisted.
 */
const pages = {
  matchup: { id: 'matchup', title: 'matchup', Page: Matchup },
  baseballStats: { id: 'stats', title: 'baseballStats', Page: embedded('BaseballStats') },
  plays: { id: 'plays', title: 'plays', Page: embedded('BaseballPlayByPlayPlays') },
  playerStats: { id: 'stats', title: 'scoreStatsTabLabel', Page: embedded('GeneralSportsStatsTab') },
  formations: { id: 'formations', title: 'formations', Page: embedded('Formations', true) },
  lineups: { id: 'lineups', title: 'lineups', Page: Lineups },
  albumFiles: { id: 'albumFiles', title: 'albumFile.title', Page: Media },
  recap: { id: 'recap', title: 'recap', Page: Recap },
} satisfies Record<string, ScorePage>;

/**
 * The route is taken out of the props so that the list's own params can be laid over it. They win
 * where a key occurs in both.
 */
function Media({ score: _, route, ...props }: ScorePageProps) {
  const params = { namespace: 'eventAlbumFiles', emptyTitle: 'albumFile.empty.scoreTitle' } as const;
  return (
    <>
      <ScorePageButtons />
      <Embedded {...props} component="AlbumFilesFlatList" route={{ ...route, ...params }} />
    </>
  );
}

/** The pages of a score, by its sport and what it holds. */
export function scorePages(score: LoadedScore, hasPlayerStats: boolean): ScorePage[] {
  const family = sportFamily(score);
  // For basketball and its relatives the title alone differs. The id and the component stay the
  // same.
  const playerStats: ScorePage = isRelatedBasketBallSport(score.sportId)
    ? { ...pages.playerStats, title: 'basketballScoreStatsTabLabel' }
    : pages.playerStats;
  // A new score of a sport with innings has no stats or plays tabs yet and takes the second
  // branch. A family with player stats and formations gets matchup, stats, formations, lineups,
  // albumFiles and recap, in that order.
  const sportPages =
    family.hasInnings && !score.new
      ? [pages.baseballStats, pages.plays]
      : [
          ...(family.hasPlayerStats && hasPlayerStats ? [playerStats] : []),
          ...(family.hasFormations ? [pages.formations] : []),
          pages.lineups,
        ];
  return [pages.matchup, ...sportPages, pages.albumFiles, pages.recap];
}
