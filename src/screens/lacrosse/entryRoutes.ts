type KindName = 'Shot' | 'Draw' | 'FaceOff' | 'GroundBall' | 'Possession' | 'Intercept' | 'Clear' | 'Foul';

/** A kind's routes are named after it. */
export const entryRoutes = <Kind extends KindName>(kind: Kind) =>
  ({
    detail: `${kind.charAt(0).toLowerCase()}${kind.slice(1)}` as Uncapitalize<Kind>,
    add: `add${kind}`,
    edit: `edit${kind}`,
  }) as const;
