import { closeSync, existsSync, openSync, readFileSync, readSync, statSync } from 'node:fs';
import { join } from 'node:path';
import Database from 'libsql';
import { articlesFile, contentsFile, infoFile, packageFormat, type PackageInfo } from './schema.ts';

/** Why a package cannot be read; `stage` tells how far the reading came. */
export class UnreadablePackage extends Error {
  constructor(
    readonly stage: string,
    message: string,
  ) {
    super(message);
  }
}

/** One file or folder of that name, nothing beside or above it, and none of those that begin with a dot. */
export function isPlainName(name: unknown): name is string {
  return typeof name === 'string' && /^[^./\\:\0][^/\\:\0]*$/.test(name) && name.trim() === name;
}

export function readInfo(folder: string): PackageInfo | null {
  try {
    return JSON.parse(readFileSync(join(folder, infoFile), 'utf8'));
  } catch {
    return null;
  }
}

/** A database tells its length in its first hundred bytes; one that was copied in part is shorter. */
function isWholeDatabase(path: string): boolean {
  if (!existsSync(path)) return false;
  const header = Buffer.alloc(100);
  const file = openSync(path, 'r');
  try {
    if (readSync(file, header) < header.length || !header.toString('latin1').startsWith('SQLite format 3')) return false;
  } finally {
    closeSync(file);
  }
  const pageSize = header.readUInt16BE(16);
  return statSync(path).size >= header.readUInt32BE(28) * (pageSize === 1 ? 65_536 : pageSize);
}

export function holdsDatabases(folder: string): boolean {
  return [contentsFile, articlesFile].every((file) => isWholeDatabase(join(folder, file)));
}

/** Nothing is wrong with it, but this shell cannot read it. */
export function isOfNewerFormat(folder: string): boolean {
  return (readInfo(folder)?.format ?? 0) > packageFormat;
}

export function isWholePackage(folder: string): boolean {
  const info = readInfo(folder);
  return !!info && info.format <= packageFormat && holdsDatabases(folder);
}

/** Does some work on one of a package's databases. It is closed again at once, so that the folder can be replaced. */
export function withDatabase<T>(folder: string, file: string, work: (database: Database.Database) => T): T {
  const path = join(folder, file);
  // Opening a missing file would create an empty one.
  if (!existsSync(path)) throw new UnreadablePackage('missing-database', `${file} is missing`);
  const database = new Database(path);
  try {
    return work(database);
  } finally {
    database.close();
  }
}
