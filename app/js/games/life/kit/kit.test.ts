/*
 * Builds every listed piece of furniture into an empty geometry to check its numbers and height,
 * and tests name endings and the sexes of first names.
 */
import { expect, test } from 'vitest';
import { buildFurniture, furniture } from './furniture.ts';
import { GEO_STRIDE, Geo } from './geo.ts';
import { FIRST_F, FIRST_M, lastOf, sexOf } from './names.ts';

test('every thing has a shape that stands on its tile or hangs over it', () => {
  const odd = Object.keys(furniture).filter((t) => {
    const geo = new Geo();
    buildFurniture(geo, { t, id: 1 }, ['#8a6a4a', '#d8d0c0']);
    const { data } = geo;
    const isFinite = data.every(Number.isFinite);
    // Six vertices make two triangles, the least that passes. Failing names are collected, so that
    // one run reports them all.
    return !isFinite || data.length < 6 * GEO_STRIDE || geo.minZ < -2 || geo.maxZ > 14;
  });
  expect(odd).toEqual([]);
});

test('names know whose they are', () => {
  expect([lastOf('Сомов', 'f'), lastOf('Голуб', 'f'), lastOf('Сомов', 'm')]).toEqual(['Сомова', 'Голуб', 'Сомов']);
  expect(FIRST_M.filter((name) => FIRST_F.includes(name))).toEqual([]);
  expect([sexOf('Павел'), sexOf('Вера'), sexOf('Люмгем')]).toEqual(['m', 'f', undefined]);
});
