/*
 * Gathers the renderer's functions from their modules into one object and sets it on the shared
 * `MW204`, where other code can call them without importing these modules. Nothing is rendered
 * here.
 */
import { MW204 } from '../mw204.ts';
import { chooseBorder } from './border.ts';
import { buildDatabase, texSpace } from './database.ts';
import { eyeOf } from './eye.ts';
import { imageToCanvas, toImage } from './image.ts';
import { renderJob, runSync } from './job.ts';
import { osaOffsets } from './osa.ts';
import { pictureOf } from './picture-of.ts';
import * as run from './run.ts';
import { baryAt } from './scan.ts';
import { shadowFactor } from './shadow.ts';
import { applyMist, mistFactor, skyColor } from './sky.ts';
import { closeWindow, openWindow, showFinal, showPartial, toggleWindow } from './window.ts';
import { drawWires } from './wires.ts';

export const Render = {
  /** The job that runs now, if any: setting its `cancel` stops it. */
  get job(): { cancel: boolean } | null {
    // Read anew at each access, because a plain property would keep the value from when this
    // object was made.
    return run.running.job;
  },
  renderJob,
  pictureOf,
  runSync,
  render: run.render,
  renderView: run.renderView,
  renderWithWin: run.renderWithWin,
  renderAnimation: run.renderAnimation,
  playRendered: run.playRendered,
  chooseBorder,
  stop: run.stop,
  escape: run.escape,
  imageToCanvas,
  toImage,
  showPartial,
  showFinal,
  toggleWindow,
  openWindow,
  closeWindow,
  osaOffsets,
  texSpace,
  buildDatabase,
  eyeOf,
  shadowFactor,
  skyColor,
  mistFactor,
  applyMist,
  baryAt,
  drawWires,
};
// This happens as the module loads, so it must have been imported before anyone uses
// `MW204.Render`.
MW204.Render = Render;
