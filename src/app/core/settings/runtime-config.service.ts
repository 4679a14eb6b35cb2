import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { getDownloadServer, setDownloadServer } from '../platform/download-server';
import { raceStartupTimeout } from '../platform/startup-timeout';
import { ApiClient } from '../transport/api-client';

interface RuntimeConfig {
  downloadServer?: string;
  medicalAiMaxAttachmentsPerMessage?: number;
}

const defaultMaxAttachments = 8;

function attachmentLimit(value: unknown): number {
  const limit = Math.floor(Number(value));
  return Number.isFinite(limit) && limit >= 1 ? limit : defaultMaxAttachments;
}

/** The settings that the server may change without a new build. */
@Injectable({ providedIn: 'root' })
export class RuntimeConfigService {
  private readonly api = inject(ApiClient);
  private medicalAiMaxAttachmentsPerMessage = defaultMaxAttachments;

  async loadOnStartup(): Promise<void> {
    try {
      const config = await raceStartupTimeout<RuntimeConfig | null>(firstValueFrom(this.api.get('/pwa/app/config')), () => {
        console.warn('[RuntimeConfigService] app config timed out on startup — using defaults');
        return null;
      });
      if (!config) return;
      setDownloadServer(config.downloadServer);
      this.medicalAiMaxAttachmentsPerMessage = attachmentLimit(config.medicalAiMaxAttachmentsPerMessage);
    } catch (error) {
      console.warn('[RuntimeConfigService] Failed to load app config — using defaults', error);
    }
  }

  getMedicalAiMaxAttachmentsPerMessage(): number {
    return this.medicalAiMaxAttachmentsPerMessage;
  }

  getDownloadServer(): string {
    return getDownloadServer();
  }
}
