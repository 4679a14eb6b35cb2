import type { DialogsService } from '../../core/ui/dialogs.service';
import type { ReferFriendsPanel } from './refer-friends.modal';

/** Its explanation and its error are needed without a connection too: load it ahead. */
export const referFriends = () => import('./refer-friends.modal').then((m) => m.ReferFriendsModal);

/** Shows the invitations on one of their panels; ends when they are closed. */
export async function openReferFriends(dialogs: DialogsService, initialPanel: ReferFriendsPanel = 'intro'): Promise<void> {
  const modal = await dialogs.modal({
    component: referFriends(),
    componentProps: { initialPanel },
    cssClass: ['refer-friends-modal', 't-sheet'],
  });
  await modal.onDidDismiss();
}
