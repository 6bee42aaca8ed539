/** The sum of the numbers or of their squares. */
export const sumOf = (numbers: readonly number[], ofSquares = false): number =>
  numbers.reduce((sum, number) => sum + (ofSquares ? number * number : number), 0);

export const meanOf = (numbers: readonly number[], ofSquares = false): number =>
  numbers.length === 0 ? 0 : sumOf(numbers, ofSquares) / numbers.length;

/** The standard deviation of a sample, or of a whole population. */
export function deviation(numbers: readonly number[], ofPopulation = false): number {
  const { length } = numbers;
  if (ofPopulation) return Math.sqrt(Math.max(0, meanOf(numbers, true) - meanOf(numbers) ** 2));
  if (length < 2) return 0;
  return Math.sqrt(Math.max(0, (sumOf(numbers, true) - sumOf(numbers) ** 2 / length) / (length - 1)));
}
