import type { Theme } from '../rules/types.ts';

export const themes = {
  quay: { wall: '#7a6a58', trim: '#e0a848', floor: '#8a8274', fog: '#c89a68', lamp: '#ffd080', day: 0.74 },
  street: { wall: '#9a7858', trim: '#d06848', floor: '#96846c', fog: '#b88a60', lamp: '#ffc070', day: 0.64 },
  tower: { wall: '#6a6874', trim: '#c8b060', floor: '#7c7884', fog: '#a0909a', lamp: '#ffe0a0', day: 0.5 },
  holds: { wall: '#4a4a44', trim: '#5aa080', floor: '#56564c', fog: '#1c2420', lamp: '#80e0a0', day: 0.32 },
  lift: { wall: '#7a3c2c', trim: '#e8c060', floor: '#a08058', fog: '#38241c', lamp: '#ffe0a0', day: 0.5 },
  market: { wall: '#5a6470', trim: '#40c0c0', floor: '#70747a', fog: '#4a5a68', lamp: '#80e0ff', day: 0.42 },
  scrap: { wall: '#6a5a4c', trim: '#d07030', floor: '#7a6c5c', fog: '#8a6a4c', lamp: '#ffb060', day: 0.5 },
  office: { wall: '#3e3848', trim: '#b04868', floor: '#58505e', fog: '#1c1824', lamp: '#ff90a0', day: 0.4 },
  arc: { wall: '#54607c', trim: '#ff7030', floor: '#6a7080', fog: '#5868a0', lamp: '#ffa050', day: 0.5 },
  cantina: { wall: '#5c3a34', trim: '#e0a040', floor: '#7a5640', fog: '#2c1a18', lamp: '#ffb868', day: 0.42 },
  ring: { wall: '#4c2c34', trim: '#e05050', floor: '#a08a68', fog: '#241418', lamp: '#ffd0a0', day: 0.4 },
  orbit: { wall: '#8c9ab0', trim: '#50a0e0', floor: '#8e9cb0', fog: '#18203c', lamp: '#b8d8ff', day: 0.5 },
  sea: { wall: '#3a6488', trim: '#60e0f0', floor: '#5a8098', fog: '#0c3048', lamp: '#60e0ff', day: 0.42 },
} satisfies Record<string, Theme>;
