/*
 * Gathers the functions of the file modules into one object and hangs it on MW204, where code can
 * reach them without importing these modules. Of two modules that export the same name, the later
 * spread wins.
 */
import { MW204 } from '../mw204.ts';
import * as appending from './append.ts';
import * as disk from './disk.ts';
import { exporters, parseVideoscape } from './exporters.ts';
import { parse, serialize, serializeValue } from './format.ts';
import * as operations from './operations.ts';
import * as paths from './paths.ts';
import * as pictures from './pictures.ts';
import { deserialize } from './revive.ts';
import { saveAt, saveUnder } from './save-under.ts';
import * as unpacking from './unpack.ts';

export const FileOps = {
  serialize,
  serializeValue,
  deserialize,
  saveAt,
  saveUnder,
  parse,
  exporters,
  parseVideoscape,
  ...paths,
  ...disk,
  ...pictures,
  ...unpacking,
  ...appending,
  ...operations,
};
MW204.FileOps = FileOps;
