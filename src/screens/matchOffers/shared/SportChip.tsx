/*
 * Shows a sport as a chip: the id picks the icon, the name is the text, and the theme gives the
 * colour.
 */
import { StatusChip } from '@/components/feedback/StatusChip';
import { getSportIconName } from '@/sports/sports';
import { useTheme } from '@/theme/theme';

/** An offer's sport, with its icon. */
export function SportChip({ sportId, sportName }: { sportId: number; sportName: string }) {
  const { matchmaking } = useTheme();
  return <StatusChip icon={getSportIconName(sportId)} text={sportName} color={matchmaking.sportType} />;
}
