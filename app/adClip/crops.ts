import { coverGallery } from '../common/gallery';
import { mAdclipManager } from '../common/plugins/adclipManager';
import { lockScreen } from '../common/widgets/busyOverlay';
import { patience } from '../common/widgets/busyWhile';
import type { ClipScreen, Job } from './clipScreen';
import { coverFor } from './jobCover';
import { follow, partOf, runJob } from './jobs';
import { isSeenElsewhere } from './model/photos';
import type { Clip, ClipScene } from './model/records';
import { cropJobOf } from './model/slots';

/** Has the engine draw anew what else shows the photo of a scene, in the same files. */
async function redraw(job: Job, { scenes }: Clip, index: number, scene: ClipScene): Promise<void> {
  const answer = await partOf(job, mAdclipManager.updateSlot([index, scene.imageSrc]));
  const [{ sepPath = '' } = {}] = JSON.parse(answer) as { sepPath?: string }[];
  const timeStamp = Date.now();
  scene.timeStamp = timeStamp;
  const card = scenes[index + 1];
  if (card && sepPath) card.timeStamp = timeStamp;
}

async function cropScene(screen: ClipScreen, job: Job, clip: Clip, scene: ClipScene): Promise<void> {
  const index = clip.scenes.indexOf(scene);
  // What is changed from now on is due again.
  scene.isCropDue = false;
  try {
    const filesToCropArrs = [cropJobOf(clip, scene)];
    await follow(screen, job, mAdclipManager.adClipImageCrop, [{ filesToCropArrs }], {
      // The clip that is made after it counts its own.
      shown: (percent) => (job.kind === 'crop' ? percent : 0),
      endsAt: 100,
    });
    if (isSeenElsewhere(clip, index)) await redraw(job, clip, index, scene);
  } catch (error) {
    scene.isCropDue = true;
    throw error;
  }
}

/** Has the engine cut out what scenes show now of photos that were changed, also of those where that has failed. */
export async function cropChanged(screen: ClipScreen, job: Job, clip: Clip): Promise<void> {
  const changed = clip.scenes.filter(({ isCropDue }) => isCropDue);
  if (changed.length === 0) return;
  await Promise.all(changed.map((scene) => cropScene(screen, job, clip, scene)));
  await cropChanged(screen, job, clip);
}

/** Lets the engine follow what the user has done to photos. What comes while it works is dealt with in one go. */
export const followPhotos = (screen: ClipScreen): Promise<void> =>
  runJob(screen, 'crop', async (job) => {
    const { proposal } = screen;
    if (!proposal) return;
    lockScreen();
    const darkening = setTimeout(() => {
      coverFor(screen, job);
      coverGallery(true);
    }, patience);
    try {
      await cropChanged(screen, job, proposal.clip);
    } finally {
      clearTimeout(darkening);
      coverGallery(false);
    }
  });
