import type { Care, TypeId } from './records.ts';

/** For how many seconds a party of each kind usually waits on the last evening, from the door to the bill. */
const usual: Readonly<Record<TypeId, number>> = {
  worker: 98,
  aunt: 59,
  student: 105,
  elder: 93,
  family: 141,
  merchant: 124,
  pupil: 142,
  bride: 163,
};
/** So much longer than the best kept may others have waited, and the evening can still be theirs. */
const near = 1.3;

/**
 * The last evening belongs to those who waited least for their kind. Where it is close, those come first whose ending
 * the player has not seen yet.
 */
export function endingOf(care: Care, seen: readonly string[] = []): TypeId {
  // One party alone does not say much: each kind begins with one that was kept as usual.
  const share = (kind: TypeId) => {
    const { parties, waited } = care[kind]!;
    return (waited + usual[kind]) / (usual[kind] * (parties + 1));
  };
  const kinds = (Object.keys(care) as TypeId[]).sort((one, other) => share(one) - share(other));
  const best = kinds[0] ?? 'elder';
  return kinds.find((kind) => !seen.includes(kind) && share(kind) <= share(best) * near) ?? best;
}
