/** Runs `run` with another value in this field, which has its old one again as soon as `run` returns. */
export function setDuring<Of extends object, Key extends keyof Of, Result>(
  of: Of,
  key: Key,
  value: Of[Key],
  run: () => Result,
): Result {
  const outer = of[key];
  of[key] = value;
  try {
    return run();
  } finally {
    of[key] = outer;
  }
}
