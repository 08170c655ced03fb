/*
 * Sums up a game's credited players and home runs, one line for each filled slot and one for each
 * team that hit any. The names come from the score itself and the home runs from its batting
 * stats, which may be missing. Every line pairs an optional badge with an avatar and a text, and
 * reads as one item to assistive technology.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { type DisplayText, resolveText } from '@/components/text/displayText';
import { t } from '@/i18n/t';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import type { StatRows } from '@/store/scores/boxScoreRows';
import { resultPlayerSlots, resultPlayersOf } from '@/store/scores/scoreForm';
import { styles } from '@/theme/theme';
import { resultPlayerTexts } from './resultPlayerTexts';

/** "Bob Cole x2, Ann Baker" */
const homeRunsOf = (batting: StatRows['batting'], side: 'teamId' | 'opponentId') =>
  batting
    .filter((row) => row.HR > 0 && row[side].Valid)
    .map(({ playerName, HR }) => (HR > 1 ? `${playerName} x${HR}` : playerName))
    .join(t('comma'));

/** The credited players and the home runs of a game; nothing if it has none. */
export function ResultPlayers({ game: { score, event } }: { game: Game }) {
  const s = useStyles();
  const credited = resultPlayersOf(score);
  // Filtering the slot list, rather than the credited players, keeps the lines in the fixed order
  // of the slots.
  const players = resultPlayerSlots.filter((slot) => credited[slot].Valid);
  // A score without stats simply has no home runs to list.
  const batting = score.stats?.batting ?? [];
  const opponentName = event.opponent?.name ?? t('tbd');
  // A batting row counts for the side whose id is valid in it. A side without home runs has an
  // empty text and is filtered out before the lines are numbered, so the badge goes to the first
  // line left: if only the opponent hit one, its line has index 0 and gets the badge.
  const homeRuns = [
    { side: 'us', team: event.teamName, picture: avatarURL(event.teamLogo), text: homeRunsOf(batting, 'teamId') },
    { side: 'opponent', team: opponentName, picture: undefined, text: homeRunsOf(batting, 'opponentId') },
  ].filter(({ text }) => text);
  // Returning null avoids an empty block with its padding and background.
  if (!players.length && !homeRuns.length) return null;
  return (
    <View style={s.block}>
      {players.map((slot) => {
        // The name may be absent even in a valid slot; the default keeps "undefined" out of the
        // label.
        const { playerName = '', playerProfileImage } = credited[slot];
        const { label, badge } = resultPlayerTexts[slot];
        return (
          <Line key={slot} badge={badge} name={`${t(label)}: ${playerName}`}>
            <Avatar size={AVATAR_SIZE} icon="person" picture={avatarURL(playerProfileImage)} />
            <Text style={s.text}>{playerName}</Text>
          </Line>
        );
      })}
      {homeRuns.map(({ side, team, picture, text }, i) => (
        <Line key={side} badge={i ? undefined : 'homerunIconText'} name={`${t('homerunIconText')}, ${team}: ${text}`}>
          <Avatar size={AVATAR_SIZE} text={team} picture={picture} />
          <Text style={s.text}>{text}</Text>
        </Line>
      ))}
    </View>
  );
}

/**
 * Used by the component above, which reads it only when rendering, after the module has been
 * evaluated.
 */
const AVATAR_SIZE = 32;

/**
 * The label on the outer view replaces the separate texts for screen readers, so `name` has to
 * repeat everything that the line shows. The badge's box is rendered even without a badge, which
 * keeps the avatars of all lines aligned.
 */
function Line({ badge, name, children }: { badge?: DisplayText; name: string; children: ReactNode }) {
  const s = useStyles();
  return (
    <View accessible aria-label={name} role="group" style={s.line}>
      <View style={[s.badge, badge && s.border]}>
        {badge && (
          <Text allowFontScaling={false} style={s.badgeText}>
            {resolveText(badge)}
          </Text>
        )}
      </View>
      {children}
    </View>
  );
}

/**
 * The frame is a style of its own because an empty badge box keeps its size but must not show a
 * border.
 */
const useStyles = styles((colors) => ({
  block: { marginTop: 16, padding: 16, gap: 12, backgroundColor: colors.content },
  line: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  badge: { width: 32, height: 30, alignItems: 'center', justifyContent: 'center' },
  border: { borderWidth: 1, borderRadius: 4, borderColor: colors.secondaryText },
  badgeText: { fontSize: 12, fontWeight: '700', color: colors.secondaryText },
  text: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.primaryText },
}));
