/*
 * Keeps conversations and the files made in them in memory, one drawer per person, for as long as
 * the process runs. Devices send their copies through take and read the merged state through
 * threadsOf. File contents lie apart from the drawers under their public address, so a download
 * needs the address alone.
 */
import { randomUUID } from 'node:crypto';
import type { MadeFile } from './made-files.ts';

interface Thread {
  id: string;
  messages: unknown[];
  lastActivity?: number;
  updatedAt?: number;
}

interface StoredFile {
  kind: string;
  messageId: string;
  publicUrl: string;
  filename: string;
  mimetype: string;
  title: string;
  storedAt: string;
}

interface Drawer {
  threads: Map<string, Thread>;
  deleted: Set<string>;
  files: Map<string, StoredFile[]>;
}

const mostThreads = 200;
/**
 * A missing, zero or unreadable lastActivity gives way to updatedAt, and with neither the thread
 * counts as oldest, at 0.
 */
const timeOf = ({ lastActivity, updatedAt }: Thread) => Number(lastActivity) || Number(updatedAt) || 0;
/** As in an address: what is not Latin is lost there. */
const inAddress = (name: string) => name.replace(/[^\w.-]+/g, '-');

/** Everybody's conversations with the medical AI, and the files made in them. */
export class ChatArchive {
  private readonly drawers = new Map<string, Drawer>();
  private readonly bytes = new Map<string, { data: Buffer; mimetype: string }>();

  threadsOf(personId: string): object[] {
    const { threads, deleted } = this.drawerOf(personId);
    const newest = [...threads.values()].sort((one, other) => timeOf(other) - timeOf(one));
    // Deleted conversations are listed too, empty and marked, so that a device still holding one
    // learns of it.
    return [...newest, ...[...deleted].map((id) => ({ id, messages: [], isDeleted: true }))];
  }

  /** Of each conversation the newer copy stays, and none that was deleted comes back. */
  take(personId: string, sent: readonly Thread[]): void {
    const { threads, deleted } = this.drawerOf(personId);
    for (const thread of sent.slice(0, mostThreads)) {
      if (!thread?.id || !Array.isArray(thread.messages) || deleted.has(thread.id)) continue;
      const known = threads.get(thread.id);
      // At equal times the copy just sent wins.
      if (!known || timeOf(thread) >= timeOf(known)) threads.set(thread.id, thread);
    }
  }

  delete(personId: string, threadId: string): boolean {
    const { threads, deleted, files } = this.drawerOf(personId);
    // The bytes go first, since their addresses stand only in the list removed next.
    for (const { publicUrl } of files.get(threadId) ?? []) this.bytes.delete(publicUrl);
    files.delete(threadId);
    deleted.add(threadId);
    // False means that no such thread was held; its id is barred from coming back all the same.
    return threads.delete(threadId);
  }

  keepFile(personId: string, threadId: string, messageId: string, kind: string, file: MadeFile): StoredFile {
    const { files } = this.drawerOf(personId);
    const { filename, title, mimetype = 'application/octet-stream' } = file;
    // The random part keeps files of equal name apart.
    const publicUrl = `/files/medical-ai/${randomUUID()}/${inAddress(filename)}`;
    this.bytes.set(publicUrl, { data: Buffer.from(file.base64, 'base64'), mimetype });
    const record = { kind, messageId, publicUrl, filename, mimetype, title, storedAt: new Date().toISOString() };
    files.set(threadId, [...(files.get(threadId) ?? []), record]);
    return record;
  }

  filesOf(personId: string, threadId: string): StoredFile[] {
    return this.drawerOf(personId).files.get(threadId) ?? [];
  }

  fileAt(publicUrl: string) {
    return this.bytes.get(publicUrl);
  }

  private drawerOf(personId: string): Drawer {
    // A new drawer is stored at once, so what callers change in it lasts.
    const found = this.drawers.get(personId) ?? { threads: new Map(), deleted: new Set(), files: new Map() };
    this.drawers.set(personId, found);
    return found;
  }
}
