@ 12.10.98 04:11
program Lab3;
{ Лабораторная 3. Сортировка массива.
  Сдать 12 октября. Сейчас 12 октября. }
var
  a: array [1..10] of integer;
  i, j, t: integer;
  nadezhda: boolean;
begin
  randomize;
  nadezhda := true;
  for i := 1 to 10 do a[i] := random(100);
  for i := 1 to 9 do
    for j := 1 to 10 - i do
      if a[j] > a[j + 1] then
      begin
        t := a[j]; a[j] := a[j + 1]; a[j + 1] := t;
      end;
  for i := 1 to 10 do write(a[i], ' ');
  { работает. не знаю почему. не трогать до сдачи }
  readln;
end.
