/**
 * From now on nothing changes web storage: what the programs still hold in memory belongs to the time before a restore
 * or a reset. The page is about to be loaded anew; until then writing does nothing. Gives the way back.
 */
export function holdStorage(): () => void {
  const { setItem, removeItem, clear } = Storage.prototype;
  const nothing = () => {};
  Object.assign(Storage.prototype, { setItem: nothing, removeItem: nothing, clear: nothing });
  return () => Object.assign(Storage.prototype, { setItem, removeItem, clear });
}
