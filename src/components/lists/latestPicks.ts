/**
 * Who is picked, as their list had them when it last loaded: since the tick, others may have renamed or removed somebody.
 * If it never has, they stay as they were picked. `id` names the field that tells them apart.
 */
export function latestPicks<Row extends object, Picked extends Row>(
  picks: readonly Picked[],
  { updatedAt }: { updatedAt?: number },
  rows: readonly Row[],
  id: keyof Row,
): readonly Picked[] {
  if (!updatedAt) return picks;
  return picks.flatMap((pick) => {
    const row = rows.find((it) => it[id] === pick[id]);
    return row ? [{ ...pick, ...row }] : [];
  });
}
