/** Groups and their items keep the order of the list. */
export function groupBy<T, K extends keyof T>(list: readonly T[], key: K): Record<string, T[]> {
  const groups: Record<string, T[]> = {};
  for (const item of list) {
    groups[String(item[key])] ??= [];
    groups[String(item[key])]?.push(item);
  }
  return groups;
}

/** Whether every field except `exceptKeys` is truthy. False if there are no such fields. */
export function isValueFullyObject<T extends object>(record: T, exceptKeys: readonly (keyof T)[] = []): boolean {
  const needed = (Object.keys(record) as (keyof T)[]).filter((key) => !exceptKeys.includes(key));
  return needed.length > 0 && needed.every((key) => record[key]);
}
