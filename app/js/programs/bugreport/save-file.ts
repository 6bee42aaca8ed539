/*
 * Offers a collected report as a single JSON download named after the report's id.
 */
import { offerDownload } from '#shell/offer-download.ts';
import { type Collected, reportFileText } from './collect.ts';

export async function saveReportFile(collected: Collected): Promise<void> {
  offerDownload(`${collected.report.id}.json`, await reportFileText(collected));
}
