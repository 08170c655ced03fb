/** Groups and their items keep the order of the list. */
export function groupBy<T>(list: readonly T[], keyOf: (item: T) => string): Record<string, T[]> {
  const groups: Record<string, T[]> = {};
  for (const item of list) {
    const key = keyOf(item);
    groups[key] ??= [];
    groups[key].push(item);
  }
  return groups;
}

/** Whether every field except `exceptKeys` is truthy, and no text just blanks. False if there are no such fields. */
export function isValueFullyObject<T extends object>(record: T, exceptKeys: readonly (keyof T)[] = []): boolean {
  const needed = (Object.keys(record) as (keyof T)[]).filter((key) => !exceptKeys.includes(key));
  return needed.length > 0 && needed.every((key) => record[key] && `${record[key]}`.trim());
}
