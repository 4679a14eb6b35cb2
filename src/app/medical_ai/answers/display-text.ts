import { messageHasGeneratedMedia } from '../media/artifacts';
import { isGenerationProgressText, isUnfinishedAnswer, stoppedText } from '../stream/progress-texts';
import type { MedicalAiMessage } from '../threads/thread-records';

const longestStatus = 80;

/** An answer as it is shown: beside its files, the lines that told of their making say nothing any more. */
export function assistantDisplayContent(message: MedicalAiMessage): string {
  const text = message.content.trim();
  // Whoever wrote it is gone: closed, or without a connection.
  if (isUnfinishedAnswer(message)) return stoppedText(text);
  if (!text || !messageHasGeneratedMedia(message)) return text;
  const lines = text.split('\n').filter((line) => !isGenerationProgressText(line));
  return lines.join('\n').trim() || (text.length > longestStatus ? text : '');
}
