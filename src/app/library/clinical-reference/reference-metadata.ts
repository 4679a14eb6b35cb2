import { inject, Injectable } from '@angular/core';
import { catchError, defer, map, throwError, timeout, type Observable } from 'rxjs';
import { bookUpdatingMessageFor, isBookUpdatingReply } from '../../core/transport/book-updating';
import { noInternetMessage } from '../../core/texts';
import { libraryRequestTimeoutMs } from '../../core/platform/startup-timeout';
import { AuthService } from '../../core/session/auth.service';
import { DeviceService } from '../../core/session/device.service';
import { uptodateBookId } from '../../core/settings/fixed-ids';
import { ApiClient } from '../../core/transport/api-client';
import { RefusedCall } from '../../core/transport/refused-call';
import type { ServerReply } from '../../core/transport/server-reply';
import { withTimeLimit } from '../../core/transport/time-limit';
import type { MedicalBook } from '../records/medical-book';

interface MetadataReply extends ServerReply {
  book?: MedicalBook;
}

const copiedFields = [
  'id',
  'title',
  'folderName',
  'iconFile',
  'type',
  'version',
  'fileSize',
  'folderSize',
  'url',
  'descriptions',
] as const satisfies (keyof MedicalBook)[];

/** The server's record of the clinical reference. It answers only while its own copy is ready to be read. */
@Injectable({ providedIn: 'root' })
export class ReferenceMetadata {
  private readonly api = inject(ApiClient);
  private readonly auth = inject(AuthService);
  private readonly device = inject(DeviceService);

  /** Fails with the text to show. A session that the server no longer takes gets the record as a guest does. */
  load(): Observable<MedicalBook> {
    return defer(() => {
      const token = this.auth.session?.user.token;
      if (!token) return this.ask('/cursor/uptodate/loadGuest');
      return this.ask('/cursor/uptodate/load', token).pipe(
        catchError((failure: unknown) =>
          isSessionFailure(failure) ? this.ask('/cursor/uptodate/loadGuest') : throwError(() => failure),
        ),
      );
    }).pipe(catchError((failure: unknown) => throwError(() => new Error(textOf(failure)))));
  }

  private ask(path: string, token?: string): Observable<MedicalBook> {
    const deviceId = this.device.getDeviceId();
    const deviceInfo = {
      deviceId,
      platform: this.device.getPlatform(),
      manufacturer: this.device.getManufacturer(),
      osVersion: this.device.getOsVersion(),
    };
    const body = { ...(token && { token }), bookId: uptodateBookId, deviceId, deviceInfo };
    return this.api.postPlain<MetadataReply>(path, body, withTimeLimit(libraryRequestTimeoutMs)).pipe(
      timeout(libraryRequestTimeoutMs),
      map((reply) => {
        if (isBookUpdatingReply(reply) || !reply?.success || !reply.book?.id) throw new RefusedCall(reply);
        return toMedicalBook(reply.book);
      }),
    );
  }
}

/** What the server leaves out stays out: the record is laid over what the device knows. */
function toMedicalBook(record: MedicalBook): MedicalBook {
  const fields = copiedFields.filter((field) => record[field] !== undefined && record[field] !== null);
  return { type: 'uptodate', ...Object.fromEntries(fields.map((field) => [field, record[field]])) } as MedicalBook;
}

/** Refused calls and failed requests both carry the server's reply. */
const replyOf = (failure: unknown) => (failure as { error?: unknown } | null)?.error as ServerReply | null | undefined;

function isSessionFailure(failure: unknown): boolean {
  const reply = replyOf(failure);
  if (isBookUpdatingReply(reply)) return false;
  return /token is not valid|login/i.test([reply?.message, reply?.error, reply?.persionError].join(' '));
}

/** Whatever else went wrong, the reader can only try again with a better connection. */
function textOf(failure: unknown): string {
  return bookUpdatingMessageFor(replyOf(failure)) ?? noInternetMessage;
}
