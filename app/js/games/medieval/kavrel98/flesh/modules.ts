export * as Combat from './combat.ts';
export * as Missile from './missile.ts';
