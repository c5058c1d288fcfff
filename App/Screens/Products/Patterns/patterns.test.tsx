/*
 * Drives the pattern screens against a simulated company: a test creates records, opens a screen
 * by its route and taps on what is written there. It then checks three places: what the screen
 * shows, which variables were asked for through hooks, and what the company's records hold
 * afterwards. Several tests change records behind the open screen, so the order of the steps
 * matters.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { StoredFile } from '../../../../server/engine/StoredFile.ts';

/**
 * Typed as the mock and not as the package, so that choose(), which sets the photo to be picked,
 * is known to TypeScript.
 */
const photos: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

const picture = (url: string) => company.create('Attachment', { url }).id;

/**
 * Makes one colourway for each colour, with a file named after it: "粉" gets "粉.tif". The ways come
 * back in the order of the colours, and without colours there are none.
 */
function patternWith(name: string, ...colours: string[]) {
  const pattern = company.create('Pattern', { name });
  const ways = colours.map((color) =>
    company.create('FactoryPattern', { patternId: pattern.id, color, fileName: `${color}.tif` }),
  );
  return { pattern, ways };
}

test('a photo finds its pattern beside what was said about pictures, until another filter is chosen', async () => {
  const { pattern } = patternWith('春晓', '粉', '绿');
  // The content of the stored picture is the word that the picker is told to choose further down,
  // which gives the search something to match.
  const drawing = new StoredFile('a.jpg', 'image/jpeg', new Uint8Array(Buffer.from('碎花')));
  company.update('Pattern', pattern.id, { imageIds: [company.keep(drawing).id] });
  patternWith('秋实');
  await openScreen('PatternList');
  await screen.findByText('花型 ( 2 ) 花色 ( 2 )');

  // Of the two patterns only 春晓 has a picture, so the filter brings the first total from 2 to 1.
  // The colourways stay at 2, as both are its own.
  await fireEvent.press(screen.getByText('模糊查询'));
  await tap('图片信息');
  await tap('请输入关键词');
  await tap('已上传');
  await screen.findByText('花型 ( 1 ) 花色 ( 2 )');

  photos.choose('碎花');
  await tap('更多');
  await tap('以图搜图');
  await tap('从照片图库中选择...');
  // hasImages was set by the filter and not by the photo: finding it here shows that it was
  // carried over.
  await waitFor(() =>
    expect(hooks.asked('patterns')).toMatchObject({
      hasImages: true,
      filterFactoryPatternsByImage: true,
      page: 1,
    }),
  );
  expect(hooks.asked('patterns')!.image).toMatch(/^data:image\/jpeg;base64,/);
  await screen.findByText('春晓');

  // Pressing the totals has to remove photo and filter together. 秋实 has no picture, so its return
  // proves that the filter is gone.
  await tap('花型 ( 1 ) 花色 ( 2 )');
  await screen.findByText('秋实');
  expect(hooks.asked('patterns')).toMatchObject({
    hasImages: null,
    image: null,
    filterFactoryPatternsByImage: false,
  });
});

test('a colourway is changed in what was touched, and what was emptied is emptied', async () => {
  const { pattern, ways } = patternWith('春晓', '粉');
  const [kept, removed] = [picture('/files/a.png'), picture('/files/b.png')];
  company.update('FactoryPattern', ways[0]!.id, { imageIds: [kept, removed], colorsCount: 6 });
  await openScreen('PatternDetail', { patternId: pattern.id });
  await screen.findByText('花色 ( 1 )');
  // The card judges the permission at the moment of the touch, so it has to be asked for before 编辑
  // is tapped.
  await waitFor(() => expect(hooks.count('permission')).toBe(1));
  await tap('编辑');
  // By a colleague, at the same time.
  const added = picture('/files/c.png');
  // The form was opened with the older record: 粉 and two pictures. Saving must not put these back
  // over what the colleague wrote.
  company.update('FactoryPattern', ways[0]!.id, { imageIds: [kept, removed, added], color: '浅粉' });
  await type('套色', '');
  await tap('删除图片 2');
  await tap('确定');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  // The emptied number is sent as null, so that it is cleared and not just left out. The removed
  // picture is named by its id.
  expect(hooks.asked('updateFactoryPattern')!.input).toMatchObject({
    colorsCount: null,
    imageIdsToDelete: [removed],
    syncAi: false,
  });
  // No picture was added, so images is absent. The colleague's third picture and the new colour
  // therefore outlast the save.
  expect(hooks.asked('updateFactoryPattern')!.input).not.toHaveProperty('images');
  expect(company.find('FactoryPattern', ways[0]!.id)).toMatchObject({
    color: '浅粉',
    imageIds: [kept, added],
  });

  await secondThought();
  await tap('更多');
  await tap('创建花色');
  await type('花色', '绿');
  await tap('保存');
  await screen.findByText('花色 ( 2 )');
  // A new colourway does send images, as an empty list.
  expect(hooks.asked('createFactoryPattern')!.input).toMatchObject({
    patternId: pattern.id,
    images: [],
    syncAi: false,
  });
});

test('a photo names the file of a colourway only where it has no name', async () => {
  // A function, so that each check reads the field as it is at that moment.
  const fileName = () => screen.getByLabelText('文件名').props.value;
  const addPhoto = async () => {
    photos.choose('a');
    await tap('添加图片');
    await tap('从照片图库中选择...');
    await screen.findByLabelText('删除图片 1');
  };
  await openScreen('CreateFactoryPattern', { patternId: patternWith('春晓').pattern.id });
  await addPhoto();
  // The field was empty, so it took the name of the photo. The name typed next belongs to no
  // photo, and therefore removing one and adding another leaves it alone.
  expect(fileName()).toMatch(/ 1\.jpg$/);
  await type('文件名', 'HX0021-1.tif');
  await tap('删除图片 1');
  await tap('确定');
  await addPhoto();
  expect(fileName()).toBe('HX0021-1.tif');
});

test('a pattern that is in use shows what keeps it, and goes once nothing does', async () => {
  const { pattern, ways } = patternWith('春晓', '粉');
  // The variant refers to the colourway and not to the pattern, and this is enough to stop the
  // deletion of the pattern.
  const variant = company.create('ProductVariant', { factoryPatternId: ways[0]!.id });
  await openScreen('PatternDetail', { patternId: pattern.id });
  const destroy = async () => {
    await tap('更多');
    await tap('删除花型');
    await tap('确认');
  };
  await screen.findByText('花型名：春晓');
  await destroy();
  await screen.findByText('作废失败');
  await tap('查看关联数据');
  // Returns from the linked records to the pattern, where the same deletion is tried again once
  // the variant is void.
  await act(async () => goBack());
  company.void('ProductVariant', variant.id);
  await secondThought();
  await destroy();
  await waitFor(() => expect(reports).toEqual(['success 删除成功']));
  expect(company.find('Pattern', pattern.id)).toBeUndefined();
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('who may approve a pattern decides here', async () => {
  const { pattern } = patternWith('春晓', '粉');
  const me = company.called('Employee', '周雅琴');
  const auditing = company.create('Auditing', {
    approverIds: [me.id],
    auditableId: pattern.id,
    auditableType: 'Pattern',
  });
  // The link is needed from both sides: the auditing names the pattern it is about, and the
  // pattern points to its auditing.
  company.update('Pattern', pattern.id, { creationAuditingId: auditing.id });
  const decision = jest.fn();
  const AuditingEdit = ({ route }: { route: { params: object } }) => {
    decision(route.params);
    return null;
  };
  // Takes the place of the real approval screen and just records the params with which it is
  // opened.
  const more = { AuditingEdit: { getComponent: () => AuditingEdit } };
  await openScreen('PatternDetail', { patternId: pattern.id }, more);
  await tap('审批通过');
  // Whoever can approve gets an empty menu, so its button must not be there.
  expect(screen.queryByLabelText('更多')).toBeNull();
  expect(decision.mock.lastCall![0]).toMatchObject({ auditingId: auditing.id, approve: true });
  // The stub decides nothing by itself, so the test calls the callback in its place. The detail
  // screen has to leave upon it.
  decision.mock.lastCall![0].callback();
  await waitFor(() => expect(currentRoute()?.name).not.toBe('PatternDetail'));
});
