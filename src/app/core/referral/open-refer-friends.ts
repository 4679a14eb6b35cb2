import type { DialogsService } from '../ui/dialogs.service';
import type { ReferFriendsPanel } from './refer-friends.modal';

/** Shows the invitations on one of their panels; ends when they are closed. */
export async function openReferFriends(dialogs: DialogsService, initialPanel: ReferFriendsPanel = 'intro'): Promise<void> {
  const { ReferFriendsModal } = await import('./refer-friends.modal');
  const modal = await dialogs.modal({
    component: ReferFriendsModal,
    componentProps: { initialPanel },
    cssClass: ['refer-friends-modal', 't-sheet'],
  });
  await modal.onDidDismiss();
}
