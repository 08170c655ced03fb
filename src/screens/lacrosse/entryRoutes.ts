import type { EntryRoute } from '@/screens/shared/scoreEntries/entryKind';

type KindName = 'Shot' | 'Draw' | 'FaceOff' | 'GroundBall' | 'Possession' | 'Intercept' | 'Clear' | 'Foul';

/** A kind's routes and screens are named after it. */
export const entryRoutes = (kind: KindName): Record<'detail' | 'add' | 'edit', EntryRoute> => ({
  detail: { name: kind.charAt(0).toLowerCase() + kind.slice(1), component: `Lacrosse${kind}` },
  add: { name: `add${kind}`, component: `LacrosseAdd${kind}` },
  edit: { name: `edit${kind}`, component: `LacrosseEdit${kind}` },
});
