import { missing } from '@/config/missing';

/**
 * Where a new user came from, as an attribution service tells it. None is built in: teams are then created without that.
 * `take` gets what the service tells at the start, and later when it learns more.
 */
export function startAttribution(_take: (attribution: Record<string, string>) => void) {
  missing('Attribution', 'a service');
}
