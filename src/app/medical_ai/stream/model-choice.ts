/*
 * Holds the chosen tier in a signal that starts from local storage, and id and label follow it. A
 * missing or unknown id falls back to the first tier.
 */
import { computed, Injectable, signal } from '@angular/core';
import { medicalAiModelKey } from '../../core/settings/storage-keys';
import { readText, tryWriteText } from '../../core/storage/local-store';
import { tierOf } from './model-tiers';

/** Which model answers, as the user chose it on this device. */
@Injectable({ providedIn: 'root' })
export class ModelChoice {
  private readonly tier = signal(tierOf(readText(medicalAiModelKey)));
  readonly id = computed(() => this.tier().id);
  readonly label = computed(() => this.tier().label);

  choose(id: string): void {
    this.tier.set(tierOf(id));
    // Stores the id as given, even an unknown one, which tierOf turns into the first tier again
    // when it is read.
    tryWriteText(medicalAiModelKey, id);
  }
}
