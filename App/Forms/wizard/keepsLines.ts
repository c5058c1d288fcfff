import { dialog } from '@/Utilities/dialog';

type Question = { title: string; message: string; remove: () => void };

/**
 * For `mayGoOn`: what the first step names now isn't what the lines were taken down for, so the user tells what becomes of
 * them.
 */
export async function keepsLines({ remove, ...texts }: Question) {
  const choice = await dialog.choose({
    ...texts,
    answers: [
      ['保留产品', 'keep'],
      ['删除产品', 'remove', 'danger'],
    ],
  });
  if (choice === 'remove') remove();
  return !!choice;
}
