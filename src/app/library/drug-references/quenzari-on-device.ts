/*
 * Asks the device for the status, the hits or a drug of a downloaded package. Each function names
 * its operation and gives ask a ready answer for a device that doesn't offer it, so that case
 * resolves instead of rejecting.
 */
import { deviceCall } from '../../core/platform/device-call';
import type { QuenzariDrugDetail, QuenzariSearchHit } from './quenzari-records';
import { quenzariTexts } from './texts';

interface DeviceStatus {
  dbExists?: boolean;
  dbPath?: string;
  selfContained?: boolean;
  counts?: object;
}

interface DeviceSearch {
  query?: string;
  results?: QuenzariSearchHit[];
  error?: string;
}

type DeviceDrug = Partial<QuenzariDrugDetail> & { error?: string };

type Operation = 'getQuenzariStatus' | 'searchQuenzari' | 'getQuenzariDrug';

/** The drug database of a downloaded package. All calls reject when the device fails. */
export const quenzariOnDevice = {
  status: (folderName: string) => ask<DeviceStatus>('getQuenzariStatus', { folderName }, { dbExists: false }),

  search: (query: string, folderName: string, limit: number) =>
    ask<DeviceSearch>('searchQuenzari', { query, folderName, limit }, { query, results: [], error: quenzariTexts.needsApp }),

  drug: (drugId: number | string, folderName: string) =>
    ask<DeviceDrug>('getQuenzariDrug', { drugId, folderName }, { error: quenzariTexts.needsApp }),
};

/**
 * The casts check nothing at run time: an answer may be null or lack fields, so callers have to
 * test it before they use it.
 */
async function ask<Answer>(operation: Operation, argument: object, unreachable: Answer): Promise<Answer> {
  const call = deviceCall(operation) as ((argument: object) => Promise<unknown>) | undefined;
  return call ? (call(argument) as Promise<Answer>) : unreachable;
}
