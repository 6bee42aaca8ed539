type Point = readonly number[];

export const polyArea = (points: readonly Point[]): number =>
  points.reduce((sum, a, at) => {
    const b = points[(at + 1) % points.length]!;
    return sum + (a[0]! * b[1]! - b[0]! * a[1]!) / 2;
  }, 0);

const side = (a: Point, b: Point, c: Point) => (b[0]! - a[0]!) * (c[1]! - a[1]!) - (b[1]! - a[1]!) * (c[0]! - a[0]!);

/** Cuts a 2D polygon into triangles of its own corners, ear by ear; they run round as the polygon does. */
export function polyTriangulate(polygon: readonly Point[]): [number, number, number][] {
  const turn = polyArea(polygon) < 0 ? -1 : 1;
  const rest = polygon.map((_, at) => at);
  const triangles: [number, number, number][] = [];
  const isEar = (at: number, strict: boolean): boolean => {
    const [i, j, k] = [-1, 0, 1].map((step) => rest[(at + step + rest.length) % rest.length]!) as [
      number,
      number,
      number,
    ];
    const [a, b, c] = [polygon[i]!, polygon[j]!, polygon[k]!];
    if (side(a, b, c) * turn <= (strict ? 1e-12 : -1e-12)) return false;
    return !rest.some((other) => {
      if (other === i || other === j || other === k) return false;
      const p = polygon[other]!;
      // On the new side it is in the way, too.
      return side(a, b, p) * turn > 0 && side(b, c, p) * turn > 0 && side(c, a, p) * turn > -1e-12;
    });
  };
  while (rest.length > 3) {
    let ear = rest.findIndex((_, at) => isEar(at, true));
    if (ear < 0) ear = rest.findIndex((_, at) => isEar(at, false));
    if (ear < 0) ear = 0; // The outline crosses itself: any triangle is as good.
    const [before, after] = [rest[(ear + rest.length - 1) % rest.length]!, rest[(ear + 1) % rest.length]!];
    triangles.push([before, rest[ear]!, after]);
    rest.splice(ear, 1);
  }
  if (rest.length === 3) triangles.push([rest[0]!, rest[1]!, rest[2]!]);
  return triangles;
}
