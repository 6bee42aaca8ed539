/** «1 день», «3 дня», «5 дней». */
export function counted(count: number, one: string, few: string, many: string): string {
  // The teens come first: 12 ends in 2 but takes many, while 22 takes few.
  const tens = count % 100;
  const ones = count % 10;
  if (tens > 10 && tens < 20) return `${count} ${many}`;
  return `${count} ${ones === 1 ? one : ones > 1 && ones < 5 ? few : many}`;
}
