import { diffFiles, type Manifest, type Release, readManifest, type UpdatePlan } from './plan.ts';
import type { Updater } from './updater.ts';
import { isNewer } from './version.ts';

/** `full`: it is not known what is installed, so everything is fetched. `repair`: the same release, damaged. */
type CheckState = 'update' | 'full' | 'repair' | 'current' | 'error';

export interface CheckResult {
  readonly state: CheckState;
  readonly local: Release | null;
  readonly remote: Manifest | null;
  readonly plan: UpdatePlan | null;
  readonly error: Error | null;
  readonly blobsUrl: string;
}

/** The pointer document: the newest release, and where its file list and contents stand, seen from the pointer. */
interface Pointer {
  readonly version: string;
  readonly manifest: string;
  readonly blobs: string;
}

/** Asks the feed for the newest release and compares it with what is really on the disk. */
export async function checkRelease(updater: Updater, address: string, local: Release | null) {
  const { pointer, notes, news } = await updater.texts();
  const { version, manifest, blobs } = pointer as Pointer;
  const remote = readManifest(await updater.getSigned(new URL(manifest, address).href));
  if (remote.version !== version) throw new Error(`${manifest} describes release ${remote.version}, not ${version}`);
  const result = { local, remote, error: null, blobsUrl: new URL(blobs, address).href };
  return { notes, news, result: { ...result, ...(await compare(updater, local, remote)) } as CheckResult };
}

async function compare(updater: Updater, local: Release | null, remote: Manifest) {
  if (!local) return { state: 'full', plan: diffFiles([], remote.files) };
  if (isNewer(local.version, remote.version)) return { state: 'current', plan: null }; // The feed lags behind.
  const damaged = new Set(await updater.scan(local.files));
  // A damaged file counts as installed with another content: it is replaced, or removed if no longer needed.
  const installed = local.files.map(([path, size, sha]) => [path, size, damaged.has(path) ? '' : sha] as const);
  const plan = diffFiles(installed, remote.files);
  if (local.version !== remote.version) return { state: 'update', plan };
  return plan.put.length + plan.remove.length > 0 ? { state: 'repair', plan } : { state: 'current', plan: null };
}
