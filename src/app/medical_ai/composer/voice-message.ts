/*
 * Turns a finished recording into an attachment through the same preparation that picked files go
 * through, and holds the words shown for each way in which recording can fail.
 */
import type { VoiceFailure } from '../../toolkit/voice/voice-recorder';
import type { RecordedAudio } from '../../toolkit/voice/voice-recording';
import { attachmentTexts, errorTexts } from '../texts';
import { prepareAttachment, type MedicalAiAttachment } from './prepare-attachment';

export const voiceFailureTexts: Record<VoiceFailure, string> = {
  refused: attachmentTexts.microphoneRefused,
  unsupported: errorTexts.recordingUnsupported,
  failed: attachmentTexts.recordingFailed,
};

/** A spoken question, as it is sent. */
export function voiceAttachment({ blob, mimeType, extension }: RecordedAudio): Promise<MedicalAiAttachment> {
  // The time in milliseconds sets the names of successive recordings apart.
  return prepareAttachment(new File([blob], `voice-${Date.now()}.${extension}`, { type: mimeType }));
}
