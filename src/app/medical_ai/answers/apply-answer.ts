import { applyArtifactToMessage, type MedicalAiArtifact } from '../media/artifacts';
import { withDeckSummary, withoutBrokenDeck } from '../media/slide-deck';
import { isUploadEcho, reconcileGeneratedImage } from '../media/stored-artifacts';
import { chatErrorText, isStreamAborted, type AbortReason, type StreamAbortError } from '../stream/chat-errors';
import { isGenerationProgressText, stoppedText } from '../stream/progress-texts';
import { wantsImageGeneration } from '../stream/request-intents';
import { artifactFields, type MedicalAiChatResult, type StreamArtifacts } from '../stream/stream-meta';
import { answerTexts, errorTexts } from '../texts';
import type { MediaKind, MedicalAiMessage, MedicalAiThread } from '../threads/thread-records';

/** The picture of an answer, if the question wanted one made and it is not the user's own. */
function acceptedImage(question: MedicalAiMessage, { imageArtifact }: StreamArtifacts): MedicalAiArtifact | undefined {
  const isWanted = wantsImageGeneration(question.content) && !isUploadEcho(imageArtifact, question);
  return isWanted ? imageArtifact : undefined;
}

/** The files of a result that go onto its answer. */
export function acceptedArtifacts(question: MedicalAiMessage, result: StreamArtifacts): StreamArtifacts {
  const files = Object.fromEntries(Object.values(artifactFields).map((field) => [field, result[field]]));
  return { ...files, imageArtifact: acceptedImage(question, result) };
}

export function withArtifacts(message: MedicalAiMessage, artifacts: StreamArtifacts): MedicalAiMessage {
  const kinds = Object.entries(artifactFields) as [MediaKind, keyof StreamArtifacts][];
  return kinds.reduce((written, [kind, field]) => applyArtifactToMessage(written, kind, artifacts[field]), message);
}

/** The answer as it stays: the final text takes the place of the streamed one. */
export function answerFrom(answer: MedicalAiMessage, question: MedicalAiMessage, result: MedicalAiChatResult): MedicalAiMessage {
  const artifacts = acceptedArtifacts(question, result);
  const written = withArtifacts({ ...answer, content: result.message, isReport: undefined }, artifacts);
  return reconcileGeneratedImage(written, question, artifacts.imageArtifact);
}

/** The server's summary of the conversation so far, which goes with the next question. */
export function withSummary(thread: MedicalAiThread, result: MedicalAiChatResult): MedicalAiThread {
  const { conversationSummary, summaryVersion, lastSummarizedMessageIndex } = result;
  return {
    ...thread,
    ...(conversationSummary && { conversationSummary }),
    ...(typeof summaryVersion === 'number' && { summaryVersion }),
    ...(typeof lastSummarizedMessageIndex === 'number' && { lastSummarizedMessageIndex }),
  };
}

export const hasBegun = (text: string) => !!text.trim() && !isGenerationProgressText(text);

/** How an answer ends that did not come to its end by itself. */
const endings: Readonly<Record<AbortReason, string>> = {
  // Whoever stopped it knows that it is not whole.
  stop: '',
  limit: answerTexts.failed(errorTexts.tookTooLong),
  leaving: answerTexts.stopped,
  'another person': answerTexts.stopped,
};

/** Half a treatment must never read as a whole one: the text says where and why it broke off. */
export function brokenOffAnswer(answer: MedicalAiMessage, text: string, error: unknown): MedicalAiMessage {
  const isAborted = isStreamAborted(error);
  const ending = isAborted ? endings[(error as StreamAbortError).reason] : answerTexts.failed(chatErrorText(error));
  if (!hasBegun(text)) return { ...answer, content: isAborted ? stoppedText(answer.content) : ending, isReport: true };
  // Of "10 mg" the 1 may have come alone.
  const said = withoutBrokenDeck(text).replace(/\p{Nd}[.,٫٬]?$/u, '$&…');
  const content = ending ? `${said}\n\n${ending}` : said;
  return withDeckSummary({ ...answer, isReport: undefined, isStopped: !ending || undefined, content });
}
