/** Whether the first version is newer: by numbers, then a finished release before its trial versions (1.2-beta). */
export function isNewer(version: string, other: string): boolean {
  return compareVersions(version, other) > 0;
}

/**
 * The sign gives the order, as `sort` expects. Missing numbers count as 0, so 1.2 equals 1.2.0.
 */
export function compareVersions(first: string, second: string): number {
  const [numbers, trial] = split(first);
  const [otherNumbers, otherTrial] = split(second);
  for (let at = 0; at < Math.max(numbers.length, otherNumbers.length); at++) {
    const difference = (numbers[at] ?? 0) - (otherNumbers[at] ?? 0);
    if (difference) return difference;
  }
  // For 1.2 against 1.2-beta this gives 1 - 0 = 1; two finished releases give 0.
  if (!trial || !otherTrial) return Number(Boolean(otherTrial)) - Number(Boolean(trial));
  // `numeric` puts beta.10 after beta.9.
  return trial.localeCompare(otherTrial, 'en', { numeric: true });
}

function split(version: string): [numbers: number[], trial: string] {
  const [numbers = '', ...trial] = version.split('-');
  return [numbers.split('.').map((part) => Number.parseInt(part, 10) || 0), trial.join('-')];
}
