interface Loads {
  loaded: boolean;
  loading?: boolean;
}

/**
 * Who is picked, as the loaded list has them: since the tick, others may have renamed or removed somebody. Until it has
 * loaded, they stay as they were picked. `id` names the field that tells them apart.
 */
export function latestPicks<Row extends object, Picked extends Row>(
  picks: readonly Picked[],
  { loaded, loading }: Loads,
  rows: readonly Row[],
  id: keyof Row,
): readonly Picked[] {
  if (!loaded || loading) return picks;
  return picks.flatMap((pick) => {
    const row = rows.find((it) => it[id] === pick[id]);
    return row ? [{ ...pick, ...row }] : [];
  });
}
