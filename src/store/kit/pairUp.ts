/** Pairs the items of two lists in their order, so that the sum of `likeness` is highest. The others stay alone. */
export function pairUp<A, B>(first: readonly A[], second: readonly B[], likeness: (a: A, b: B) => number) {
  /** For each pair of places: the highest sum from there on. */
  const sums = [...first, 0].map(() => [...second, 0].map(() => 0));
  for (let i = first.length - 1; i >= 0; i--)
    for (let j = second.length - 1; j >= 0; j--)
      sums[i]![j] = Math.max(
        sums[i + 1]![j]!,
        sums[i]![j + 1]!,
        likeness(first[i]!, second[j]!) + sums[i + 1]![j + 1]!,
      );
  const pairs: [A | undefined, B | undefined][] = [];
  for (let i = 0, j = 0; i < first.length || j < second.length; ) {
    const isAlone = (nextSum: number | undefined) => nextSum === sums[i]![j];
    if (j < second.length && isAlone(sums[i]![j + 1])) pairs.push([undefined, second[j++]]);
    else if (i < first.length && isAlone(sums[i + 1]?.[j])) pairs.push([first[i++], undefined]);
    else pairs.push([first[i++], second[j++]]);
  }
  return pairs;
}
