/**
 * Keeps spoken lines as templates, in which {place} is filled in later.
 */
export const FARE_LINES: readonly string[] = ['{place}, и не через мост. Через мост я вчера уже был.'];
export const RUDE: readonly string[] = ['Смотри, куда живёшь!'];
