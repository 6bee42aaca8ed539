/** Path in the installation folder, bytes as installed, content hash, bytes as served when served packed. */
export type FileEntry = readonly [path: string, size: number, sha: string, packed?: number];

export interface FileToPut {
  readonly path: string;
  readonly size: number;
  readonly sha: string;
  readonly packed: number;
}

export interface UpdatePlan {
  readonly put: readonly FileToPut[];
  readonly remove: readonly string[];
  /** What is put, each content once. */
  readonly blobs: readonly FileToPut[];
  readonly bytes: number;
  readonly unpacked: number;
}

export interface Manifest {
  readonly version: string;
  readonly date?: string;
  readonly files: readonly FileEntry[];
  /** Where later releases come from, and the key that proves it. */
  readonly feed?: { readonly address: string; readonly key: string };
}

/** What the release file says of the installed release. */
export interface Release extends Manifest {
  /** The release that can be returned to. */
  readonly previous?: string;
}

/** The release file describes the installed release; no release lists it. */
export const releaseFile = 'release.json';
/** Everything the update engine itself keeps stands here, out of reach of any release. */
export const ownFolder = '.update';

export const downloadSize = ({ packed, size }: FileToPut): number => packed || size;
const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);

function makePlan(put: readonly FileToPut[], remove: readonly string[]): UpdatePlan {
  const seen = new Set<string>();
  const blobs = put.filter(({ sha }) => !seen.has(sha) && seen.add(sha));
  return { put, remove, blobs, bytes: sum(blobs.map(downloadSize)), unpacked: sum(blobs.map(({ size }) => size)) };
}

export function diffFiles(installed: readonly FileEntry[], offered: readonly FileEntry[]): UpdatePlan {
  const present = new Map(installed.map(([path, , sha]) => [path, sha]));
  const wanted = new Set(offered.map(([path]) => path));
  const put = offered
    .filter(([path, , sha]) => present.get(path) !== sha)
    .map(([path, size, sha, packed = 0]) => ({ path, size, sha, packed }));
  return makePlan(
    put,
    installed.map(([path]) => path).filter((path) => !wanted.has(path) && path !== releaseFile),
  );
}

/** Refuses a path that could mean anything but a file of the release, on any system. */
export function demandSafePath(path: unknown): asserts path is string {
  const parts = typeof path === 'string' ? path.split('/') : [''];
  // biome-ignore lint/suspicious/noControlCharactersInRegex: no system allows them in names
  const isSafe = parts.every((part) => part !== '' && !/[\u0000-\u001f\\:*?"<>|]|[. ]$/.test(part));
  const isOurs = parts[0]!.toLowerCase() === ownFolder || String(path).toLowerCase() === releaseFile;
  if (!isSafe || isOurs) throw new Error(`unsafe path: ${path}`);
}

const isCount = (value: unknown) => Number.isSafeInteger(value) && Number(value) >= 0;

/** The manifest, when every line of it can be trusted to name a file of the release. */
export function readManifest(document: unknown): Manifest {
  const { version, files } = Object(document) as Partial<Manifest>;
  if (typeof version !== 'string' || !/^\d[\w.+-]*$/.test(version)) throw new Error(`unusable version: ${version}`);
  if (!Array.isArray(files)) throw new Error(`release ${version} lists no files`);
  const paths = new Set<string>();
  for (const [path, size, sha, packed = 0] of files as FileEntry[]) {
    demandSafePath(path);
    if (paths.has(path)) throw new Error(`listed twice: ${path}`);
    paths.add(path);
    if (!isCount(size) || !isCount(packed) || !/^[0-9a-f]{64}$/.test(sha)) throw new Error(`unusable entry: ${path}`);
  }
  return document as Manifest;
}
