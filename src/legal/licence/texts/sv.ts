/*
 * Holds the Swedish end-user licence as ordered data: an array of rows, each made of one string or
 * of strings alternating with entries from the shared links object. The rows run from title and
 * acceptance terms through the numbered sections, with the clauses of sections 19 and 20 as rows
 * of their own. Link entries are resolved while the array is built at module load, so a changed
 * address reaches this text without editing the Swedish. Nothing here computes or checks section
 * numbers; cross-references are plain words inside the strings and stay right only if edited along
 * with the rows they point to.
 */
import { links, type Wording } from '../../wording';

/**
 * The rows match the Slovak text position by position, 57 in each counting the empty first one, so
 * a clause added or split in one language puts the two out of step. For example, index 8 is
 * section 3 in both, with links.privacy as its middle piece. The acceptance row, set in capitals,
 * takes the InCapitals variants of the privacy and conduct links, while sections 3 and 4 take the
 * ordinary ones. Section 39 limits 19 and 20 to what the law allows, so renumbering those affects
 * it too. Swedish quotation uses the same closing mark on both sides, unlike the Slovak pair.
 */
export const sv: Wording = [
  [],
  ['LICENSAVTAL FÖR SLUTANVÄNDARE'],
  [
    'INFORMATION OM TVISTLÖSNING. Detta är ett avtal mellan dig och det företag som anges som tillverkare på din enhet och dess förpackning (”vi”, ”oss” och ”vår”). Om vi blir oense gäller avsnitt 37: vi söker först en lösning tillsammans, och först därefter kan en domstol avgöra saken. Läs avsnittet noggrant innan du godkänner avtalet.',
  ],
  [
    '1. VAD AVTALET OMFATTAR. Avtalet omfattar denna app, programvaran som körs på din lagringsenhet, onlinetjänsterna som förbinder de två samt alla uppdateringar och anvisningar som vi tillhandahåller för dem. Tillsammans kallar vi dem ”Programvaran”. Med ”Enhet” avses den lagringsenhet från oss som du använder med Programvaran. Med ”Innehåll” avses de bilder, videor, dokument och andra filer som du eller de du bjuder in förvarar på en Enhet eller skickar via Programvaran. Programvaran licensieras till dig, den säljs inte. Själva Enheten omfattas av en egen begränsad garanti.',
  ],
  [
    'GENOM ATT TRYCKA PÅ ”JAG ACCEPTERAR”, ELLER GENOM ATT INSTALLERA ELLER ANVÄNDA PROGRAMVARAN, GODKÄNNER DU DETTA AVTAL. DU BEKRÄFTAR OCKSÅ ATT DU HAR LÄST VÅR INTEGRITETSPOLICY PÅ ',
    links.privacyInCapitals,
    ' OCH ATT DU KOMMER ATT FÖLJA VÅR POLICY FÖR GODTAGBAR ANVÄNDNING PÅ ',
    links.conductInCapitals,
    '.',
  ],
  [
    'OM DU INTE GODKÄNNER AVTALET SKA DU INTE INSTALLERA ELLER ANVÄNDA PROGRAMVARAN. DU KAN DÅ LÄMNA TILLBAKA ENHETEN TILL BUTIKEN DÄR DU KÖPTE DEN, ENLIGT BUTIKENS RETURVILLKOR OCH DEN LAG SOM GÄLLER FÖR KÖPET.',
  ],
  [
    'Du får godkänna avtalet endast om du är gammal nog att ingå bindande avtal där du bor. Annars måste en förälder eller vårdnadshavare läsa och godkänna det åt dig. Om du använder Programvaran för ett företag eller en annan organisation godkänner du avtalet för dess räkning och bekräftar att du har rätt att göra det; ”du” avser då även organisationen.',
  ],
  [
    '2. DIN LICENS. Så länge du följer avtalet får du installera och använda Programvaran på telefoner, surfplattor och datorer som du äger eller kontrollerar, och på din Enhet, för att lagra, visa, dela och skydda ditt Innehåll. Tillståndet är personligt, kostnadsfritt och icke-exklusivt och kan återkallas endast enligt avsnitt 23. Du får göra en enda säkerhetskopia av den installerbara Programvaran. Vi behåller alla rättigheter som avtalet inte uttryckligen ger dig.',
  ],
  [
    '3. INTEGRITET. För att fungera behöver Programvaran vissa uppgifter om dig, din Enhet och hur de används. Vår integritetspolicy anger vad vi samlar in, varför vi behöver det, hur länge vi sparar det och vilka val du har. Du kan läsa den på ',
    links.privacy,
    '. Ditt Innehåll stannar på din Enhet. Vi tittar inte på det, utom när du ber oss, till exempel när du begär support, eller när lagen kräver det.',
  ],
  [
    '4. GODTAGBAR ANVÄNDNING. Du ansvarar för vad du och de du bjuder in gör med Programvaran. Du förbinder dig att följa vår policy för godtagbar användning, som är en del av avtalet och kan läsas på ',
    links.conduct,
    '. Du får i synnerhet inte använda Programvaran för att bryta mot lagen, skada eller trakassera andra, sprida skadliga program eller lagra eller dela material som du inte har rätt att använda.',
  ],
  [
    '5. UPPDATERINGAR. Vi kan tillhandahålla uppdateringar som rättar fel, täpper till säkerhetsluckor eller lägger till, ändrar eller tar bort funktioner. För att hålla din Enhet säker kan Programvaran söka efter och installera uppdateringar utan att fråga dig varje gång; om Enhetens inställningar låter dig välja när det sker respekteras ditt val. Vissa funktioner fungerar kanske inte förrän en uppdatering har installerats. Uppdateringar är en del av Programvaran och omfattas av avtalet, om de inte har egna villkor.',
  ],
  [
    '6. SÄKERHET. Vi arbetar för att skydda Programvaran mot angrepp, men ingen uppkopplad produkt är helt riskfri. Gör din del: välj ett starkt lösenord som du inte använder någon annanstans, håll det hemligt, installera uppdateringar utan dröjsmål och ta bort personer och telefoner som inte längre ska ha åtkomst. Meddela oss genast om du tror att någon har använt ditt konto utan ditt tillstånd.',
  ],
  [
    'Om du hittar en sårbarhet i Programvaran ber vi dig rapportera den till oss innan du berättar för andra, så att vi kan skydda alla som använder den. Skriv till ',
    links.securityMailInCapitals,
    ' eller följ stegen på ',
    links.security,
    '. Vi vidtar inga rättsliga åtgärder mot den som söker efter sårbarheter i god tro, inte rör någon annans data och ger oss skälig tid att svara.',
  ],
  [
    '7. DITT KONTO. De flesta funktioner kräver ett konto. Du förbinder dig att lämna korrekta uppgifter, hålla dem aktuella och inte dela ditt lösenord. Den som först installerar en Enhet blir dess ägare och kan bjuda in, godkänna och ta bort andra. Du ansvarar för allt som görs via ditt konto, om du inte har meddelat oss att det missbrukas eller missbruket beror på oss.',
  ],
  [
    '8. DITT INNEHÅLL. Ditt Innehåll tillhör dig, eller den som har gett dig tillstånd att använda det. Vi gör inte anspråk på äganderätt till det. Du ger oss tillstånd att överföra, konvertera och visa ditt Innehåll endast i den mån det behövs för de funktioner du använder, till exempel för att skapa en liten förhandsvisning, skicka en fil till din telefon eller öppna en länk som du har delat. Tillståndet upphör när Innehållet raderas eller funktionen stängs av.',
  ],
  [
    '9. DELNING. Du bestämmer vem som får se ditt Innehåll. Den som får en delningslänk kan eventuellt öppna den och skicka den vidare tills du tar bort länken. Den som redan har sparat en kopia behåller den när du slutar dela. Innan du delar bilder på andra ska du försäkra dig om att de samtycker.',
  ],
  [
    '10. VAD DU INTE FÅR GÖRA. Utom när lagen ger dig en rätt som avtalet inte kan ta ifrån dig får du inte: (a) kopiera, sälja, hyra ut, låna ut eller underlicensiera Programvaran; (b) ändra den eller skapa andra verk av den; (c) plocka isär eller dekompilera den eller på annat sätt försöka få fram dess källkod; (d) kringgå dess säkerhet eller tekniska begränsningar; (e) ta bort meddelanden om upphovsrätt eller varumärken; eller (f) använda den för att bygga en konkurrerande produkt.',
  ],
  [
    '11. PROGRAMVARA MED ÖPPEN KÄLLKOD. Vissa delar av Programvaran tillhandahålls av andra under licenser för öppen källkod. För dessa delar gäller den licensen i stället för avtalet där de två skiljer sig åt. Meddelandena, och hur du får källkoden när du har rätt till den, finns i appens inställningar och i dokumentationen till din Enhet.',
  ],
  [
    '12. ANDRAS TJÄNSTER OCH APPAR. Programvaran kan fungera med tjänster, appar och enheter som vi inte gör, till exempel molnlagring som du importerar filer från eller en tv som du spelar en video på. Deras tillverkare ansvarar för dem, och deras egna villkor och integritetsregler gäller för din användning. De kan ändras eller upphöra, och då kan även de funktioner som är beroende av dem ändras eller upphöra.',
  ],
  [
    '13. SPARA EN EXTRA KOPIA. Varje lagringsenhet kan gå sönder, komma bort eller skadas. En Enhet som har den enda kopian av ditt Innehåll är ingen säkerhetskopia. Förvara minst en kopia till av allt som är viktigt för dig på en annan plats. Innan du återställer, reparerar, returnerar eller ger bort en Enhet ska du kopiera det Innehåll du vill behålla och sedan radera alla data på Enheten.',
  ],
  [
    '14. FJÄRRÅTKOMST. För att du ska nå din Enhet när du inte är hemma kan Programvaran skicka data via våra servrar eller öppna en anslutning genom din router. Fjärråtkomst är beroende av din internetanslutning, ditt nätverks inställningar och tjänster som vi inte kontrollerar. Den kan ibland vara långsam eller otillgänglig.',
  ],
  [
    '15. ÄNDRINGAR AV ONLINETJÄNSTER. Vi får ändra, begränsa eller avsluta onlinetjänster eller delar av dem, till exempel för att tekniken eller lagen har ändrats, för att förhindra missbruk eller för att supporten för en Enhet har upphört. Om en ändring tar bort en huvudfunktion hos din Enhet meddelar vi dig om möjligt i god tid, så att du kan spara ditt Innehåll. Innehåll på din Enhet finns kvar där, och du når det i ditt hemnätverk så länge Enheten och dess programvara medger det.',
  ],
  [
    '16. KOSTNADER. Programvaran är kostnadsfri om vi inte tydligt anger något annat innan du beställer något. Din internet- eller mobiloperatör kan ta betalt för data som Programvaran skickar och tar emot. Du kan begränsa säkerhetskopiering till Wi-Fi i appens inställningar.',
  ],
  [
    '17. ÄGANDERÄTT. Programvaran, dess utformning och våra namn, logotyper och varumärken tillhör oss eller våra licensgivare och skyddas av lag. Avtalet ger dig ingen rätt att använda våra namn, logotyper eller varumärken.',
  ],
  [
    '18. DINA IDÉER. Vi vill gärna höra vad du tycker. Om du skickar oss ett förslag får vi använda det fritt, utan ersättning och utan skyldighet att hålla det hemligt. Skicka oss inte idéer som du vill behålla för dig själv.',
  ],
  ['Avsnitt 10, 17 till 21, 24 och 36 till 40 fortsätter att gälla efter att avtalet har upphört.'],
  ['19. VAD VI INTE LOVAR'],
  [
    'a. PROGRAMVARAN TILLHANDAHÅLLS ”I BEFINTLIGT SKICK” OCH ”I MÅN AV TILLGÅNG”. UTÖVER VAD AVTALET UTTRYCKLIGEN LOVAR LÄMNAR VI OCH VÅRA LEVERANTÖRER INGA GARANTIER AV NÅGOT SLAG, VARE SIG UTTRYCKLIGA, UNDERFÖRSTÅDDA ELLER LAGSTADGADE.',
  ],
  [
    'b. I SYNNERHET LÄMNAR VI INGEN UNDERFÖRSTÅDD GARANTI OM SÄLJBARHET, TILLFREDSSTÄLLANDE KVALITET, LÄMPLIGHET FÖR ETT VISST ÄNDAMÅL, ÄGANDERÄTT ELLER FRÅNVARO AV INTRÅNG.',
  ],
  [
    'c. VI LOVAR INTE ATT PROGRAMVARAN ALLTID ÄR TILLGÄNGLIG, ATT DEN ÄR FELFRI, ATT VARJE FEL RÄTTAS ELLER ATT INNEHÅLL ALDRIG KAN GÅ FÖRLORAT ELLER SKADAS.',
  ],
  [
    'd. INGET SOM VI, VÅRA ANSTÄLLDA ELLER VÅRA ÅTERFÖRSÄLJARE SÄGER ELLER SKRIVER UTGÖR EN GARANTI, OM VI INTE UTTRYCKLIGEN OCH SKRIFTLIGEN BEKRÄFTAR DET SOM EN SÅDAN.',
  ],
  [
    'e. Dessa undantag påverkar inte den begränsade garantin för din Enhet eller de lagstadgade rättigheter du har som köpare.',
  ],
  ['20. BEGRÄNSNING AV VÅRT ANSVAR'],
  [
    'a. VI OCH VÅRA LEVERANTÖRER ANSVARAR INTE FÖR INDIREKTA, TILLFÄLLIGA ELLER SÄRSKILDA SKADOR, STRAFFSKADESTÅND ELLER FÖLJDSKADOR, ELLER FÖR UTEBLIVEN VINST, FÖRLORADE AFFÄRER, FÖRLORAT ELLER SKADAT INNEHÅLL ELLER KOSTNADEN FÖR ATT ÅTERSTÄLLA INNEHÅLL ELLER ERSÄTTA PROGRAMVARAN.',
  ],
  [
    'b. I ALLA ANDRA FALL ÄR DET HÖGSTA BELOPP SOM VI OCH VÅRA LEVERANTÖRER SAMMANLAGT ÄR SKYLDIGA DIG ENLIGT AVTALET DET PRIS DU BETALADE FÖR DEN ENHET SOM DU ANVÄNDER PROGRAMVARAN MED.',
  ],
  [
    'c. BEGRÄNSNINGARNA GÄLLER OAVSETT KRAVETS RÄTTSLIGA GRUND, INKLUSIVE VÅRDSLÖSHET, OCH ÄVEN OM VI VISSTE ATT SKADAN KUNDE UPPSTÅ.',
  ],
  [
    'd. Inget i avtalet begränsar eller utesluter vårt ansvar för dödsfall eller personskada som orsakats av vår vårdslöshet, för bedrägeri, för skada som vi orsakar uppsåtligen eller av grov vårdslöshet, eller för något annat där lagen inte tillåter att ansvaret begränsas eller utesluts.',
  ],
  [
    '21. KRAV FRÅN ANDRA. Om någon riktar ett krav mot oss för att du har använt Programvaran i strid med avtalet, eller på grund av Innehåll som du har lagrat eller delat, förbinder du dig att ersätta den skada och de skäliga kostnader som uppstår för oss. Om du är konsument gäller detta endast när överträdelsen beror på dig. Vi informerar dig utan dröjsmål om ett sådant krav och ingår ingen förlikning på din bekostnad utan att först fråga dig.',
  ],
  [
    '22. AVTALETS GILTIGHETSTID. Avtalet börjar gälla när du godkänner det och löper tills det sägs upp enligt avsnitt 23. Du kan när som helst säga upp det genom att radera Programvaran från dina telefoner, surfplattor och datorer och sluta använda den på din Enhet.',
  ],
  [
    '23. NÄR VI FÅR SÄGA UPP DET. Vi får stänga av din åtkomst eller säga upp avtalet om du allvarligt eller upprepat bryter mot det, eller om lagen kräver det. Om det inte finns brådskande skäl, såsom fara för andra, talar vi först om vad som är fel och ger dig skälig tid att rätta till det.',
  ],
  [
    '24. VAD SOM HÄNDER SEDAN. När avtalet upphör, upphör din rätt att använda Programvaran, och du ska radera alla kopior av den. Vi får radera ditt konto efter skälig tid. Innehållet på din Enhet påverkas inte av detta; kopiera det innan du slutar använda Enheten.',
  ],
  [
    '25. ÖVERLÅTELSE AV DIN ENHET. Om du säljer eller ger bort din Enhet får du överlåta programvaran som körs på den tillsammans med Enheten, förutsatt att du raderar ditt Innehåll, tar bort Enheten från ditt konto, inte behåller några kopior och att den nya ägaren godkänner avtalet. Ditt konto och din licens för denna app kan inte överlåtas.',
  ],
  [
    '26. EXPORT. Lagar i flera länder begränsar vart Programvaran får skickas och vem som får använda den. Du förbinder dig att följa dessa lagar och bekräftar att du inte bor i ett land, och inte står på en förteckning över personer, som Programvaran inte får levereras till.',
  ],
  [
    '27. OFFENTLIGA ORGAN. Programvaran är kommersiell programvara som helt har utvecklats på privat bekostnad. Offentliga organ får den med endast de rättigheter som avtalet ger alla andra användare.',
  ],
  [
    '28. FARLIG ANVÄNDNING. Programvaran är inte avsedd för situationer där ett fel kan leda till dödsfall, personskada eller allvarlig skada på egendom eller miljö, såsom medicinsk utrustning, styrning av fordon eller luftfartyg eller kärnkraftverk. Använd den inte där.',
  ],
  [
    '29. TIDIGA VERSIONER. Vi kan erbjuda funktioner som är märkta som test-, förhands- eller betaversion. De fungerar kanske inte som de ska och kan ändras eller försvinna. Använd dem inte med Innehåll som du saknar annan kopia av.',
  ],
  [
    '30. APPBUTIKER. Om du har hämtat appen från en appbutik gäller avtalet mellan dig och oss, inte med butikens operatör. Operatören ansvarar inte för appen och är inte skyldig att underhålla den eller ge support. Du ska också följa butikens regler. Operatören får åberopa detta avsnitt och göra det gällande mot dig.',
  ],
  [
    '31. UPPHOVSRÄTT. Respektera andras verk. Om du anser att någon använder våra onlinetjänster för att göra intrång i din upphovsrätt skickar du oss en anmälan som anger verket och var det delas, hur vi kan nå dig och som bekräftar att dina uppgifter är riktiga. Vi får ta bort åtkomsten till delat material och stänga konton för personer som upprepat gör intrång.',
  ],
  [
    '32. BARN. Barn får använda Programvaran endast med tillstånd och under uppsikt av en förälder eller vårdnadshavare, som ansvarar för vad de gör med den. Vi skapar inte medvetet konton för barn under den ålder då de enligt lag kan samtycka till användningen av sina egna uppgifter.',
  ],
  [
    '33. ÄNDRINGAR AV AVTALET. Vi får ändra avtalet när Programvaran eller lagen ändras. Om en ändring har betydelse för dig informerar vi dig i appen eller via e-post innan den börjar gälla och ber dig godkänna den nya versionen. Om du inte godkänner den kan du sluta använda Programvaran enligt avsnitt 22. En ändring gäller aldrig händelser som inträffat före den.',
  ],
  [
    '34. HUR VI NÅR VARANDRA. Vi får skicka meddelanden till dig i appen eller till kontots e-postadress. Du når oss via appens hjälpsida eller per post på den adress som anges på Enhetens förpackning.',
  ],
  [
    '35. ÖVERLÅTELSE AV AVTALET. Vi får överlåta avtalet till ett annat företag som tar över Programvaran, så länge dina rättigheter inte försämras. Du får överlåta det endast enligt avsnitt 25.',
  ],
  [
    '36. TILLÄMPLIG LAG. Avtalet regleras av lagen i det land där företaget som anges på din Enhet har sitt säte, med undantag för dess lagvalsregler. Förenta nationernas konvention angående avtal om internationella köp av varor är inte tillämplig. Om du är konsument behåller du också skyddet enligt de tvingande reglerna i landet där du bor.',
  ],
  [
    '37. TVISTLÖSNING. Om något går fel ber vi dig tala med oss först: de flesta problem kan vår support lösa snabbt. Om vi inte tillsammans hittar en lösning inom 60 dagar efter att du har skrivit till oss får var och en av oss vända sig till domstol. Om du är konsument får du väcka talan vid domstolen där du bor, och vi får väcka talan mot dig endast där. Regler som låter dig vända dig till ett konsumentskydds- eller medlingsorgan påverkas inte.',
  ],
  [
    '38. OM EN DEL AV AVTALET ÄR OGILTIG; AVSTÅENDE. Om en domstol finner att en del av avtalet är ogiltig fortsätter resten att gälla. Att vi inte genast hävdar en rättighet innebär inte att vi avstår från den.',
  ],
  [
    '39. DINA RÄTTIGHETER SOM KONSUMENT. Avsnitt 19 och 20 gäller endast i den mån lagen tillåter. Många länder ger konsumenter rättigheter som inte kan begränsas eller uteslutas genom avtal, och inget i detta avtal gör det. Om du är konsument behåller du alla rättigheter som lagen där du bor ger dig.',
  ],
  [
    '40. HELA AVTALET. Detta avtal utgör, tillsammans med policyn för godtagbar användning, hela avtalet mellan dig och oss om Programvaran och ersätter alla tidigare. Om det har översatts gäller versionen på det språk som du godkände det på, om inte lagen där du bor säger något annat.',
  ],
];
