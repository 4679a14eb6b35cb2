/*
 * Collects a multipart form in memory: text parts become fields, file parts become buffers, and
 * the route gets both at once.
 */
import type { FastifyRequest } from 'fastify';
import { Refusal } from './refusal.ts';

export interface UploadedFile {
  /** Name of the form's part, such as "image". */
  field: string;
  fileName: string;
  type: string;
  bytes: Buffer;
}

export interface Upload {
  fields: Record<string, string>;
  files: UploadedFile[];
}

/** Reads a multipart form whole; a file above the limit refuses the form. */
export async function readUpload(request: FastifyRequest, largestFile = 10 * 1024 * 1024): Promise<Upload> {
  const upload: Upload = { fields: {}, files: [] };
  try {
    for await (const part of request.parts({ limits: { fileSize: largestFile, files: 10, fields: 50 } })) {
      // Of two fields with the same name the later one stays.
      if (part.type === 'field') upload.fields[part.fieldname] = String(part.value);
      else {
        // `toBuffer` must finish before the loop moves on to the next part; it throws when the
        // file passes the limit.
        upload.files.push({
          field: part.fieldname,
          fileName: part.filename,
          type: part.mimetype,
          bytes: await part.toBuffer(),
        });
      }
    }
  } catch (error) {
    // Errors other than 413 pass on unchanged.
    if ((error as { statusCode?: number }).statusCode !== 413) throw error;
    throw new Refusal({ ok: false, success: false, message: 'حجم فایل بیش از حد مجاز است.' }, 413);
  }
  return upload;
}
