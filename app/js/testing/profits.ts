type Amounts = Readonly<Record<string, number>>;

/** One exchange in a shop, a smithy or a storehouse; money is a thing like others. */
export interface Deal {
  name: string;
  give?: Amounts;
  get?: Amounts;
}

interface Part {
  deal: Deal;
  times: number;
}

const tiny = 1e-9;

/**
 * Names the rounds of deals after which one has more money and less of nothing: for each deal that pays too well, the
 * best that leads to it. Where a price depends on the amount, each amount is a deal.
 */
export function profits(deals: readonly Deal[], money: string): string[] {
  const round = bestRound(deals, money);
  if (round.length === 0) return [];
  const pays = ({ deal, times }: Part) => change(deal, money) * times;
  const sale = round.reduce((best, part) => (pays(part) > pays(best) ? part : best));
  const others = deals.filter((deal) => deal !== sale.deal);
  return [tell(round, round.map(pays)), ...profits(others, money)];
}

function tell(round: readonly Part[], payments: readonly number[]): string {
  const least = Math.min(...round.map(({ times }) => times));
  const short = (value: number) => Number((value / least).toFixed(2));
  const names = round.map(({ deal, times }) => (short(times) === 1 ? deal.name : `${short(times)} × ${deal.name}`));
  return `${names.join(', ')}: +${short(payments.reduce((sum, payment) => sum + payment))}`;
}

const change = ({ give, get }: Deal, thing: string): number => (get?.[thing] ?? 0) - (give?.[thing] ?? 0);

/** How large a share of all deals each has in the round that earns most; nothing where none earns. */
function bestRound(deals: readonly Deal[], money: string): Part[] {
  const things = new Set(deals.flatMap(({ give, get }) => Object.keys({ ...give, ...get })));
  things.delete(money);
  const lossOf = (thing: string) => [...deals.map((deal) => -change(deal, thing)), 0];
  const shares = [...deals.map(() => 1), 1];
  const times = minimize([...[...things].map(lossOf), shares, lossOf(money)]);
  return deals.flatMap((deal, at) => (times[at]! > tiny ? { deal, times: times[at]! } : []));
}

/**
 * The simplex method: how often to take each column, so that the last row sums to the least, and no other to more than
 * the number at its end.
 */
function minimize(rows: number[][]): number[] {
  const [goal, width] = [rows.at(-1)!, rows[0]!.length - 1];
  const columns = Array.from({ length: width }, (_, column) => column);
  const owners = rows.slice(0, -1).map((_, row) => width + row);
  for (;;) {
    // Always the first one that helps: any other choice may go round in circles.
    const entering = first(columns, (column) => goal[column]! < -tiny);
    if (entering < 0) break;
    const room = rows.map((row) => (row[entering]! > tiny ? row[width]! / row[entering]! : Number.POSITIVE_INFINITY));
    const least = Math.min(...room.slice(0, -1));
    const leaving = first(owners, (row) => room[row]! <= least + tiny);
    pivot(rows, leaving, entering);
    [columns[entering], owners[leaving]] = [owners[leaving]!, columns[entering]!];
  }
  return Array.from({ length: width }, (_, column) => rows[owners.indexOf(column)]?.[width] ?? 0);
}

/** The place of the smallest number among those places that fit; −1 for none. */
const first = (numbers: readonly number[], fits: (place: number) => boolean): number =>
  numbers.indexOf(Math.min(...numbers.filter((_, place) => fits(place))));

function pivot(rows: readonly number[][], leaving: number, entering: number): void {
  const chosen = rows[leaving]!;
  const by = chosen[entering]!;
  chosen[entering] = 1;
  for (const column of chosen.keys()) chosen[column]! /= by;
  for (const row of rows) {
    const factor = row[entering]!;
    if (row === chosen || factor === 0) continue;
    row[entering] = 0;
    for (const column of row.keys()) row[column]! -= factor * chosen[column]!;
  }
}
