/*
 * Checks the geometry of a screen through the positions of its corners: resizing, dragging,
 * splitting, joining and full screen. The suite is imported for its side effects, and the screens
 * are made without a scene. Areas are compared as boxes of their lower left and upper right
 * corners.
 */
import { expect, test } from 'vitest';
import '../suite.ts';
import { HEADERY } from './measures.ts';
import { defaultScreen, Screen } from './screen.ts';

const box = ({ v1, v3 }: Screen['areas'][number]) => [v1.x, v1.y, v3.x, v3.y];

test('a screen grows and shrinks, its info bar keeps its height', () => {
  const screen = defaultScreen(1000, 700, null);
  for (const [w, h] of [
    [640, 400],
    [1280, 1024],
    [1000, 700],
  ] as const) {
    screen.resize(w, h);
    const [info, view, buts] = screen.areas;
    // With HEADERY at 27 the bar spans 28, so on a canvas 400 high its lower side lies at 399 - 28
    // = 371.
    expect(info!.v1.y).toBe(h - 1 - (HEADERY + 1));
    expect(box(view!)).toEqual([0, buts!.v3.y, w - 1, info!.v1.y]);
    expect(box(buts!).slice(0, 3)).toEqual([0, 0, w - 1]);
  }
});

test('an info bar that was dragged open stays so', () => {
  const screen = defaultScreen(1000, 700, null);
  screen.moveEdge(screen.edgeAt(500, screen.areas[0]!.v1.y)!, 500);
  screen.resize(1000, 900);
  // The drag left the bar 699 - 500 = 199 high; on a canvas 900 high that puts its lower side at
  // 899 - 199 = 700.
  expect(screen.areas[0]!.v1.y).toBe(700);
});

test('areas split, join with a neighbour of the same side only, and share their corners', () => {
  const screen = new Screen('screen', 800, 600, null);
  const left = screen.addArea(0, 0, 799, 599, 'view3d');
  const right = screen.split(left, 'v', 400)!;
  const above = screen.split(right, 'h', 300)!;
  // The first area has four corners and each cut adds two; the others are found again and shared.
  expect(screen.verts).toHaveLength(8);
  expect(screen.join(left, above)).toBe(false);
  expect(screen.areas).toHaveLength(3);
  const edge = screen.edgeAt(401, 100)!;
  // The line x = 400 borders the whole left area, so both areas on its right belong to the edge.
  expect([edge.dir, edge.areas.length]).toEqual(['v', 3]);
  screen.moveEdge(edge, 10);
  expect(left.v3.x).toBe(40);
  expect(screen.join(right, above)).toBe(true);
  expect(screen.join(left, right)).toBe(true);
  expect(box(left)).toEqual([0, 0, 799, 599]);
  expect(screen.verts).toHaveLength(4);
});

test('a full-screen area has no edges and gives its room back', () => {
  const screen = defaultScreen(1000, 700, null);
  const view = screen.areas[1]!;
  const before = box(view);
  screen.toggleFull(view);
  expect(box(view)).toEqual([0, 0, 999, screen.areas[0]!.v1.y]);
  expect(screen.edgeAt(500, before[1]!)).toBe(null);
  screen.resize(800, 500);
  expect(view.v3.x).toBe(799);
  screen.toggleFull(view);
  // The corners set aside were rescaled while the view was full, so the old box returns with the
  // old size.
  screen.resize(1000, 700);
  expect(box(view)).toEqual(before);
});
